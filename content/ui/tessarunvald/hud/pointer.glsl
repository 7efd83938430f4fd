// The pointer to the cup: a light runs along it towards its tip.

uniform float _Scroll;

void main()
{
    vec4 paint = MainTexture(uv);
    float light = smoothstep(0.4, 1.0, sin((uv.y * 0.6 + _Scroll) * 6.2831853)) * paint.r;
    Pixel = vec4(mix(paint.rgb, vec3(1.0), 0.6 * light), paint.a) * colour;
}
