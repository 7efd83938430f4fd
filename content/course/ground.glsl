// Turf with mowing stripes two tiles wide, a kerb where it ends, and the shade that was baked for the course.

uniform sampler2D _Shade;
uniform vec4 _ShadePlace;
uniform sampler2D _Patterns;

between vec3 place;
between vec4 tint;

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    // The shade is baked in the course's own coordinates; a preview moves and turns the course.
    place = Position;
    // Light and shade are baked; what is left of the mesh's colour is its tint.
    tint = vec4(Colour.rgb / max(Colour.r, max(Colour.g, Colour.b)), Colour.a) * _Color;
}
#endif

#ifdef FRAGMENT
vec4 Shade(vec2 at) { return texture(_Shade, at * _ShadePlace.xy + _ShadePlace.zw); }

vec2 Luck(vec2 cell) { return texelFetch(_Patterns, ivec2(cell) & 255, 0).ra; }

void main()
{
    vec4 shade = Shade(place.xz);
    float stripe = (place.z + 1.0) / 8.0;
    float soft = fwidth(stripe) + 0.004;
    float wave = abs(fract(stripe) - 0.5) * 2.0;   // 0 in the middle of a period, 1 at its ends
    float isLight = smoothstep(0.5 - soft, 0.5 + soft, wave);
    vec3 turf = mix(_TurfStripe.rgb, _Turf.rgb, isLight);
    turf = mix(turf, mix(turf, _Slope.rgb, 0.8), smoothstep(0.1, 0.45, shade.a));

    // Blades, as long as they are large enough to be seen.
    float near = 1.0 - smoothstep(0.01, 0.06, fwidth(place.x) + fwidth(place.z));
    vec2 blades = texture(_Patterns, place.xz * vec2(34.0, 14.0) / 256.0).rg - 0.5;
    turf *= 1.0 + blades.y * 0.05 + blades.x * 0.07 * near;

    // Here and there a daisy with five petals.
    vec2 bed = floor(place.xz * 1.3), luck = Luck(bed);
    vec2 petal = fract(place.xz * 1.3) - 0.3 - 0.4 * Luck(bed + 17.0);
    float away = length(petal), turned = petal.x / max(away, 0.0001), square = turned * turned;
    float blossom = away / (0.085 + 0.02 * turned * (5.0 + square * (16.0 * square - 20.0)));
    float isThere = step(0.86, luck.x) * step(0.5, Luck(floor(bed / 6.0) + 40.0).x);
    float softness = fwidth(blossom) + 0.05;
    vec3 flower = mix(vec3(1.0, 0.80, 0.25), _Blossom.rgb, smoothstep(0.35, 0.5, blossom));
    turf = mix(turf, flower, isThere * (1.0 - smoothstep(1.0 - softness, 1.0 + softness, blossom)));

    // All edges run along x or z, so four corners find them.
    vec2 tuft = vec2(0.195 + 0.05 * blades.y, -0.195 - 0.05 * blades.y);
    float lowest = min(min(Shade(place.xz + tuft.xx).r, Shade(place.xz + tuft.xy).r), min(Shade(place.xz + tuft.yx).r, Shade(place.xz + tuft.yy).r));
    float drop = max(place.y - lowest * 16.0, 0.0);
    float kerb = clamp((drop - 0.35) / max(fwidth(drop), 0.02) + 0.5, 0.0, 1.0);
    vec3 colour = mix(turf, _WallLip.rgb, kerb);

    float light = shade.g * 1.5;
    Pixel = vec4(colour * mix(_Shadow.rgb, vec3(1.0), min(light, 1.0)) * mix(1.0, max(light, 1.0), 0.65) * tint.rgb, tint.a);
}
#endif
