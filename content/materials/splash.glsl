// Foam where falling water meets the sea: white lumps that thin out to the sides.

void main()
{
    float across = (uv.y - _MainTexPlace.w) / _MainTexPlace.y;
    // The game repeats the texture many times; as large as this, its repetition is not seen.
    vec2 at = uv * vec2(0.14, 0.08);
    float lumps = texture(_MainTex, at).a * 0.7 + texture(_MainTex, at * 0.37 + vec2(_Time * 0.07, 0.0)).a * 0.5;
    float middle = 1.0 - abs(across * 2.0 - 1.0);
    Pixel = vec4(_Foam.rgb, smoothstep(0.52, 0.62, lumps * (0.55 + middle * 0.6))) * _Color;
}
