// The tiles of the power gauge, from green to red.

uniform float _Tiling;      // how many there are
uniform float _MaskOffset;  // where on the scale of colours they begin
uniform float _MaskTiling;  // how much of it they cover

void main()
{
    float heat = _MaskOffset + uv.y * _MaskTiling;
    vec3 paint = mix(mix(Go, Attention, smoothstep(0.17, 0.55, heat)), Stop, smoothstep(0.55, 0.9, heat));
    Pixel = vec4(paint, 1.0 - smoothstep(0.36, 0.44, abs(fract(uv.y * _Tiling) - 0.5))) * MainTexture(uv) * colour;
}
