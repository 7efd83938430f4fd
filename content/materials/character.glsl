// Balls with a face: soft light from above and behind, a bright edge, and a shine that tells skin from metal and iron.

uniform float _Shine;      // how bright the shine is
uniform float _Sharpness;  // how small it is
uniform float _Mirror;     // how much of sky and turf shows

void main()
{
    vec4 surface = MainTexture(uv) * colour;
    vec3 n = normalize(normal), eye = normalize(_CameraPosition - place);
    vec3 sun = -_LightDirection;
    // Shade keeps the colour warm and full instead of grey.
    float facing = dot(n, sun) * 0.5 + 0.5;
    vec3 deep = surface.rgb * mix(vec3(0.52, 0.50, 0.66), surface.rgb, 0.35);
    vec3 lit = mix(deep, surface.rgb * 1.04, smoothstep(0.12, 0.72, facing));
    // Light that the turf throws back from below.
    lit += surface.rgb * vec3(0.10, 0.16, 0.05) * max(-n.y, 0.0);

    vec3 back = reflect(-eye, n);
    vec3 around = mix(vec3(0.36, 0.60, 0.30), vec3(0.80, 0.94, 1.0), smoothstep(-0.12, 0.12, back.y));
    around = mix(around, vec3(0.56, 0.85, 1.0), smoothstep(0.2, 0.9, back.y));
    lit = mix(lit, around * (surface.rgb * 0.75 + 0.2), _Mirror);

    float edge = pow(1.0 - max(dot(n, eye), 0.0), 3.0);
    lit += vec3(1.0, 0.98, 0.92) * edge * (0.30 + 0.25 * n.y);
    lit += vec3(1.0) * _Shine * pow(max(dot(back, sun), 0.0), _Sharpness);
    Pixel = vec4(lit * Lamp(), surface.a);
}
