// Lands in the editor, where no shade is baked: plain colour, a chequer of tiles on top and a band for each row on the walls.

between vec3 place;
between vec4 tint;

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    place = Position;
    // Without its grey, the mesh's colour is the tint of the editor's marks.
    tint = vec4(Colour.rgb / max(Colour.r, max(Colour.g, Colour.b)), Colour.a);
}
#endif

#ifdef FRAGMENT
void main()
{
    vec3 facing = abs(normalize(cross(dFdx(place), dFdy(place))));
    vec2 tile = floor((place.xz + 1.0) / 2.0);
    float pattern = facing.y > 0.1 ? mod(tile.x + tile.y, 2.0) : mod(floor(place.y * 2.0 + 0.01), 2.0);
    float light = dot(facing * facing, vec3(0.55, 0.3, 0.7)) + mix(0.25, 0.72, step(0.1, facing.y));
    // A selected land has no blue in its tint.
    vec3 colour = mix(_Color.rgb, tint.rgb, 0.85 * (1.0 - tint.b));
    Pixel = vec4(colour * light * (1.0 - 0.07 * pattern), tint.a * _Color.a);
}
#endif
