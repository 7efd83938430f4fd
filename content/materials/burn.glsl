// A toy that burns away: holes grow in it, with a glowing edge.

uniform float _BurnValue;   // whole at 1, gone at 0

void main()
{
    vec3 p = place * 5.0;
    float noise = 0.5 + 0.25 * sin(p.x + 1.7 * sin(p.y * 0.9)) + 0.24 * sin(p.y * 1.1 + 1.9 * sin(p.z + p.x * 0.4));
    float left = _BurnValue * 1.2 - noise;
    if (left <= 0.0) discard;
    vec3 surface = colour.rgb * (0.82 + 0.2 * dot(normalize(normal), -_LightDirection));
    Pixel = vec4(mix(mix(vec3(1.0, 0.92, 0.5), vec3(1.0, 0.42, 0.15), smoothstep(0.0, 0.1, left)), surface, smoothstep(0.1, 0.2, left)), 1.0);
}
