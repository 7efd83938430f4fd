// Toys on the course: painted wood and plastic, with the soft shade of the mesh.

uniform float _Shine;

void main()
{
    vec4 surface = MainTexture(uv) * colour;
    vec3 n = dot(normal, normal) > 0.0 ? normalize(normal) : vec3(0.0, 1.0, 0.0);
    float facing = dot(n, -_LightDirection) * 0.5 + 0.5;
    vec3 light = mix(vec3(0.60, 0.60, 0.76), vec3(1.05, 1.03, 0.99), smoothstep(0.05, 0.85, facing));
    Pixel = vec4(surface.rgb * light * Lamp(), surface.a);
    if (_Shine == 0.0) return;
    vec3 eye = normalize(_CameraPosition - place);
    float shine = pow(max(dot(reflect(-eye, n), -_LightDirection), 0.0), 40.0);
    float edge = pow(1.0 - max(dot(n, eye), 0.0), 4.0);
    Pixel.rgb += _Shine * (shine * 0.55 + edge * 0.18);
}
