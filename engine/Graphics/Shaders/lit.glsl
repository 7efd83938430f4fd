void main()
{
    vec4 surface = MainTexture(uv) * colour;
    // The light wraps around: no side is black, and the way from light to shade is soft.
    float facing = dot(normal, normal) > 0.0 ? dot(normalize(normal), -_LightDirection) * 0.5 + 0.5 : 1.0;
    vec3 shade = vec3(0.56, 0.60, 0.72);
    Pixel = vec4(surface.rgb * Lamp() * mix(shade, vec3(1.06, 1.04, 1.0), smoothstep(0.0, 1.0, facing)), surface.a);
}
