// The turf under the figure in the dial; it moves with the ball.

uniform float _Scale;     // world units across the dial, inverted
uniform float _UnitTile;  // world units of two stripes
uniform float _Rotation;  // degrees
uniform float _WorldX;
uniform float _WorldZ;

void main()
{
    float turn = radians(_Rotation);
    vec2 p = mat2(cos(turn), sin(turn), -sin(turn), cos(turn)) * (uv - 0.5) * 2.0 / _Scale + vec2(_WorldX, _WorldZ);
    vec2 wave = sin(p * 6.2831853 / _UnitTile);
    vec3 turf = mix(TurfStripe, Turf, smoothstep(-0.05, 0.05, wave.x * wave.y));
    Pixel = vec4(turf, 1.0 - smoothstep(0.49, 0.5, length(uv - 0.5))) * MainTexture(uv) * colour;
}
