between vec2 uv;
between vec4 colour;
between vec3 normal;

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    uv = Uv * _MainTexPlace.xy + _MainTexPlace.zw;
    colour = Colour * _Color;
    normal = ToWorldNormal(Normal);
}
#endif

#ifdef FRAGMENT
void main()
{
    vec4 surface = MainTexture(uv) * colour;
    // The light wraps around: no side is black, and the way from light to shade is soft.
    float facing = dot(normal, normal) > 0.0 ? dot(normalize(normal), -_LightDirection) * 0.5 + 0.5 : 1.0;
    vec3 shade = vec3(0.56, 0.60, 0.72);
    vec3 light = _LightColour.rgb * mix(shade, vec3(1.06, 1.04, 1.0), smoothstep(0.0, 1.0, facing));
    // Where the light is off, shapes can still be made out.
    Pixel = vec4(surface.rgb * max(light, vec3(0.17, 0.20, 0.32)), surface.a);
}
#endif
