// Turf with mowing stripes two tiles wide, a kerb where it ends, and the shade that was baked for the course.

uniform sampler2D _Shade;
uniform vec4 _ShadePlace;

between vec3 place;
between vec3 normal;
between vec4 tint;

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    place = (_ToWorld * vec4(Position, 1.0)).xyz;
    normal = ToWorldNormal(Normal);
    // Flat ground has this grey.
    tint = vec4(Colour.rgb / 0.6768, Colour.a) * _Color;
}
#endif

#ifdef FRAGMENT
vec3 Shade(vec2 at) { return texture(_Shade, at * _ShadePlace.xy + _ShadePlace.zw).rgb; }

float Hash(vec2 p) { return fract(sin(dot(p, vec2(127.1, 311.7))) * 43758.5453); }

float Noise(vec2 p)
{
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(mix(Hash(i), Hash(i + vec2(1, 0)), f.x), mix(Hash(i + vec2(0, 1)), Hash(i + vec2(1, 1)), f.x), f.y);
}

void main()
{
    vec3 up = normalize(normal);
    float stripe = (place.z + 1.0) / 8.0;
    float soft = fwidth(stripe) + 0.004;
    float wave = abs(fract(stripe) - 0.5) * 2.0;   // 0 in the middle of a period, 1 at its ends
    float isLight = smoothstep(0.5 - soft, 0.5 + soft, wave);
    vec3 turf = mix(vec3(0.388, 0.729, 0.259), vec3(0.447, 0.788, 0.306), isLight);
    float slope = smoothstep(0.003, 0.02, 1.0 - up.y);
    turf = mix(turf, turf * 0.45 + vec3(0.557, 0.839, 0.361) * 0.55, slope);

    // Blades, as long as they are large enough to be seen.
    float near = 1.0 - smoothstep(0.01, 0.06, fwidth(place.x) + fwidth(place.z));
    turf *= 1.0 + (Noise(place.xz * vec2(9.0, 4.0)) - 0.5) * 0.05 + (Noise(place.xz * vec2(34.0, 13.0)) - 0.5) * 0.07 * near;

    vec3 shade = Shade(place.xz);
    float drop = 0.0;
    for (int i = 0; i < 8; i++)
    {
        float turn = float(i) * 0.7854;
        drop = max(drop, place.y - Shade(place.xz + vec2(cos(turn), sin(turn)) * 0.2).r * 16.0);
    }
    float kerb = smoothstep(0.25, 0.45, drop);
    vec3 colour = mix(turf, vec3(1.0, 0.965, 0.89), kerb);

    vec3 light = mix(vec3(0.42, 0.50, 0.66), vec3(1.0), smoothstep(0.0, 1.0, shade.g));
    float sun = dot(up, normalize(vec3(-0.55, 1.0, -0.75))) / 0.7319;
    Pixel = vec4(colour * light * mix(0.82, 1.0, sun) * tint.rgb, tint.a);
}
#endif
