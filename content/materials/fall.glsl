// Falling water: bands that rush down, foam at the lip and where it lands. The game scrolls it through the place of its texture.

between vec2 uv;
between vec2 still;

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    uv = Uv * _MainTexPlace.xy + _MainTexPlace.zw;
    still = Uv;
}
#endif

#ifdef FRAGMENT
void main()
{
    vec3 deep = vec3(0.086, 0.565, 0.812), bright = vec3(0.235, 0.765, 0.918), foam = vec3(0.957, 0.992, 1.0);
    float drops = texture(_MainTex, uv * vec2(1.6, 0.35)).a * 0.55 + texture(_MainTex, uv * vec2(3.7, 0.6) + 0.37).a * 0.45;
    vec3 water = mix(deep, bright, smoothstep(0.3, 0.62, drops));
    float lip = smoothstep(0.86, 1.0, still.y) + smoothstep(0.22, 0.0, still.y);
    Pixel = vec4(mix(water, foam, smoothstep(0.60, 0.68, drops + lip * 0.45)), 1.0) * _Color;
}
#endif
