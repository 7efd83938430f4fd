// The arrow of the pull, in the colours of its power, with a white rim. It begins in front of the ball, however short it is.

uniform vec4 _BodyColor;
uniform vec4 _GradientColor;
uniform float _Scroll;
uniform float _Glow;    // 1 at full power

between vec2 uv;        // y runs from the tail to the tip
between float rim;

#ifdef VERTEX
void main()
{
    vec4 world = _ToWorld * vec4(Position, 1.0);
    world.xyz += normalize(_ToWorld[2].xyz) * 1.0;
    gl_Position = _Projection * _View * world;
    uv = Uv;
    rim = Colour.r;
}
#endif

#ifdef FRAGMENT
void main()
{
    vec3 paint = mix(_BodyColor.rgb, _GradientColor.rgb, smoothstep(0.1, 1.0, uv.y));
    float light = _Glow * 0.55 * smoothstep(0.5, 1.0, sin((uv.y * 4.0 - _Scroll * 3.0) * 6.2831853));
    Pixel = vec4(mix(paint, vec3(1.0), max(rim, light)), 1.0);
}
#endif
