// Foam where falling water meets the sea: white lumps that thin out to the sides.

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
    float lumps = texture(_MainTex, uv).a * 0.7 + texture(_MainTex, uv * 0.5 + vec2(_Time * 0.07, 0.0)).a * 0.5;
    float middle = 1.0 - abs(still.y * 2.0 - 1.0);
    Pixel = vec4(0.957, 0.992, 1.0, smoothstep(0.52, 0.62, lumps * (0.55 + middle * 0.6))) * _Color;
}
#endif
