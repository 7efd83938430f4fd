// A calm sea: bright over the shallows, with foam around the course, a net of light on the sand, and glints further out.

uniform sampler2D _Shade;
uniform vec4 _ShadePlace;
uniform sampler2D _Patterns;
uniform float _WaveTime;   // from 0 to 2π, again and again: only whole multiples go on without a jump
uniform float _WidthScroll, _DepthScroll;   // from 0 to 1: one repeat of the picture

between vec3 place;

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    place = (_ToWorld * vec4(Position, 1.0)).xyz;
}
#endif

#ifdef FRAGMENT
// Nearly the sine, of two parabolas: without a graphics card the real one is a good part of the sea's cost.
vec2 Wave(vec2 radians)
{
    vec2 x = 1.0 - 2.0 * fract(radians * 0.15915494);
    return 4.0 * x * (1.0 - abs(x));
}

// Light on sand. It never stands still.
float Net(vec2 p, float time)
{
    // It fades before it would need smaller versions of the picture.
    return textureLod(_Patterns, (p + 0.25 * Wave(p.yx * vec2(2.3, 2.1) + vec2(time, -time))) / 8.0 + vec2(_WidthScroll, _DepthScroll), 0.0).b;
}

// Short strokes of light, each in a cell of its own.
float Glint(vec2 p, float time)
{
    vec2 cell = floor(p), at = fract(p) - 0.5;
    vec2 luck = texelFetch(_Patterns, ivec2(cell) & 255, 0).ra;
    at -= (luck - 0.5) * 0.5;
    float shine = smoothstep(0.55, 1.0, Wave(time + luck * 6.2831).x * 0.5 + 0.5) * step(0.45, luck.y);
    return shine * smoothstep(0.04, 0.015, abs(at.y + at.x * at.x * 0.6)) * smoothstep(0.22, 0.10, abs(at.x));
}

void main()
{
    vec4 shade = texture(_Shade, clamp(place.xz * _ShadePlace.xy + _ShadePlace.zw, 0.002, 0.998));
    float shore = (1.0 - shade.b) * 4.0;
    float away = length(_CameraPosition - place);

    vec3 colour = mix(mix(_Shallows.rgb, _Foam.rgb, 0.22), mix(_Sea.rgb, _Shallows.rgb, 0.30), smoothstep(0.0, 3.9, shore));
    float shallow = 1.0 - smoothstep(1.0, 4.0, shore);
    // Two nets through each other look like water, one alone like a fence.
    float net = Net(place.xz * 0.62, _WaveTime) + Net(place.zx * 0.47 + 9.0, -_WaveTime);
    colour = mix(colour, _Foam.rgb, net * mix(0.03, 0.26, shallow) * (1.0 - smoothstep(30.0, 110.0, away)));
    float open = smoothstep(2.5, 4.0, shore) * (1.0 - smoothstep(90.0, 220.0, away));
    if (open > 0.0) colour = mix(colour, _Foam.rgb, Glint(place.xz * vec2(0.2, 0.5), _WaveTime) * 0.7 * open);

    // The course throws its shadow on the water.
    colour *= mix(vec3(1.0), vec3(0.62, 0.78, 0.86), shade.a);

    // Foam where the walls stand in the sea, and a ring that breathes.
    float soft = fwidth(shore) + 0.03;
    if (shore < 1.4 + soft)
    {
        float wobble = dot(vec2(0.07), Wave(place.xz * vec2(2.3, 2.7) + vec2(_WaveTime, -_WaveTime)));
        float ring = 1.0 - smoothstep(-soft, soft, shore + wobble - 0.42);
        float second = abs(shore + wobble - 1.05 - 0.15 * sin(_WaveTime)) - 0.045;
        ring = max(ring, 0.6 * (1.0 - smoothstep(-soft, soft, second)));
        colour = mix(colour, _Foam.rgb, ring);
    }

    colour = mix(colour, mix(_SkyLow.rgb, _Shallows.rgb, 0.22), smoothstep(60.0, 420.0, away));
    colour = mix(colour, _SkyLow.rgb, smoothstep(300.0, 700.0, away));
    Pixel = vec4(colour, 1.0);
}
#endif
