// The guide line. Where the ball falls it is orange instead of blue, so that a flight lands where the colour changes back: seen from behind,
// its arc would be a straight line up the picture.

between vec2 uv;        // v runs along the path
between vec2 place;
between vec3 world;
between vec4 colour;

#ifdef VERTEX
void main()
{
    world = (_ToWorld * vec4(Position, 1.0)).xyz;
    gl_Position = ToClip(Position);
    uv = Uv;
    place = Uv * _MainTexPlace.xy + _MainTexPlace.zw;
    colour = Colour * _Color;
}
#endif

#ifdef FRAGMENT
void main()
{
    // The change of the world along v, from that along the screen's axes.
    vec2 acrossUv = dFdx(uv), upUv = dFdy(uv);
    vec3 along = (dFdy(world) * acrossUv.x - dFdx(world) * upUv.x) * sign(acrossUv.x * upUv.y - acrossUv.y * upUv.x);
    float falls = smoothstep(0.35, 0.5, -along.y / max(length(along), 0.00001));
    vec4 texel = MainTexture(place);
    float white = clamp((texel.r - 0.055) / 0.945, 0.0, 1.0);
    vec3 paint = mix(texel.rgb, mix(vec3(1.0, 0.42, 0.0), vec3(1.0), white), falls);
    Pixel = vec4(paint, texel.a) * colour;
}
#endif
