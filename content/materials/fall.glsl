// Falling water: bands that rush down, foam at the lip and where it lands. The game scrolls it through the place of its texture.

void main()
{
    float down = (uv.y - _MainTexPlace.w) / _MainTexPlace.y;
    float drops = texture(_MainTex, uv * vec2(1.6, 0.35)).a * 0.55 + texture(_MainTex, uv * vec2(3.7, 0.6) + 0.37).a * 0.45;
    vec3 water = mix(_Sea.rgb, _Shallows.rgb, smoothstep(0.3, 0.62, drops));
    float lip = smoothstep(0.86, 1.0, down) + smoothstep(0.22, 0.0, down);
    Pixel = vec4(mix(water, _Foam.rgb, smoothstep(0.60, 0.68, drops + lip * 0.45)), 1.0) * _Color;
}
