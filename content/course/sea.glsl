// A calm sea: bright over the shallows, with foam around the course and glints further out.

uniform sampler2D _Shade;
uniform vec4 _ShadePlace;
uniform float _WaveTime;

between vec3 place;

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    place = (_ToWorld * vec4(Position, 1.0)).xyz;
}
#endif

#ifdef FRAGMENT
vec2 Hash(vec2 p)
{
    p = vec2(dot(p, vec2(127.1, 311.7)), dot(p, vec2(269.5, 183.3)));
    return fract(sin(p) * 43758.5453);
}

// How far it is to the border between two cells: a net of light.
float Net(vec2 p, float time)
{
    vec2 cell = floor(p), at = fract(p);
    float first = 8.0, second = 8.0;
    for (int y = -1; y <= 1; y++)
        for (int x = -1; x <= 1; x++)
        {
            vec2 to = vec2(x, y) + 0.5 + 0.4 * sin(time + 6.2831 * Hash(cell + vec2(x, y))) - at;
            float away = dot(to, to);
            second = min(second, max(first, away));
            first = min(first, away);
        }
    return sqrt(second) - sqrt(first);
}

void main()
{
    vec4 map = texture(_Shade, clamp(place.xz * _ShadePlace.xy + _ShadePlace.zw, 0.001, 0.999));
    float shore = (1.0 - map.b) * 4.0;
    float away = length(_CameraPosition - place);
    vec3 deep = vec3(0.086, 0.565, 0.812), bright = vec3(0.235, 0.765, 0.918), foam = vec3(0.957, 0.992, 1.0);
    vec3 colour = mix(bright, mix(deep, bright, 0.35), smoothstep(0.0, 4.0, shore));

    float net = Net(place.xz * 0.32 + vec2(0.02, 0.05) * _WaveTime, _WaveTime);
    float far = smoothstep(60.0, 160.0, away);
    colour = mix(colour, mix(colour, foam, 0.22), (1.0 - smoothstep(0.02, 0.10, net)) * (1.0 - far));

    // The shadow of the course, then rings of foam that breathe.
    float cover = texture(_Shade, (place.xz - vec2(0.55, 0.75) * 1.6) * _ShadePlace.xy + _ShadePlace.zw).r;
    colour *= 1.0 - 0.25 * smoothstep(0.0, 0.15, cover);
    float wobble = 0.10 * sin(place.x * 1.7 + _WaveTime) + 0.10 * sin(place.z * 2.1 - _WaveTime * 0.8);
    float edge = shore + wobble;
    float ring = 1.0 - smoothstep(0.30, 0.36, edge);
    ring = max(ring, 0.55 * smoothstep(0.06, 0.0, abs(edge - 0.85 - 0.12 * sin(_WaveTime * 0.7)) - 0.05));
    colour = mix(colour, foam, ring);
    colour = mix(colour, vec3(0.89, 0.97, 0.99), smoothstep(70.0, 260.0, away));
    Pixel = vec4(colour, 1.0);
}
#endif
