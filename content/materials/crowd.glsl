// Spectators: soft light in the colour of the motif's air.

void main()
{
    float facing = dot(normalize(normal), -_LightDirection) * 0.5 + 0.5;
    Pixel = vec4(colour.rgb * mix(vec3(0.68, 0.66, 0.80), vec3(1.05), facing) * _Air.rgb, 1.0);
}
