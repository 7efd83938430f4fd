// Walls of cream, caramel and wood under a round lip. The bands lie below each other in v; light and shade follow the side
// of the wall and the ground above and below it.

uniform sampler2D _Shade;
uniform vec4 _ShadePlace;

between vec3 place;
between vec2 uv;
between vec4 tint;
// The same all over one side of a tile: where it faces, and the ground beyond its left and right corner, before and behind the wall.
between vec2 side;
between vec4 corners;

const vec2 Sun = normalize(vec2(-0.55, -0.75));

float Height(vec2 at) { return textureLod(_Shade, at * _ShadePlace.xy + _ShadePlace.zw, 0.0).r * 16.0; }

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    // The shade is baked in the course's own coordinates; a preview moves and turns the course.
    place = Position;
    uv = Uv;
    side = abs(Normal.x) > abs(Normal.z) ? vec2(sign(Normal.x), 0.0) : vec2(0.0, sign(Normal.z));
    // Walls reach over whole tiles, so u tells how far it is to the next corner.
    vec2 right = vec2(side.y, -side.x), across = side * 0.45;
    vec2 first = place.xz - right * (uv.x * 2.0 + 0.35), last = first + right * 2.7;
    corners = vec4(Height(first + across), Height(last + across), Height(first - across), Height(last - across));
    // Light and shade are worked out below; what is left of the mesh's colour is its tint.
    tint = vec4(Colour.rgb / max(Colour.r, max(Colour.g, Colour.b)), Colour.a) * _Color;
}
#endif

#ifdef FRAGMENT
void main()
{
    // Rows end where the next one begins. A pixel on the border may reach beyond its row, so each band gives way a little.
    float edge = fwidth(uv.y);
    vec3 colour;
    float row = 0.5;   // 0 at the bottom of a band, 1 at its top
    bool isLip = uv.y > 0.90625 + edge;
    if (isLip) colour = _WallLip.rgb * mix(1.04, 0.86, smoothstep(0.25, 1.0, (1.0 - uv.y) / 0.09375));
    else if (uv.y > 0.65625 - edge) { colour = _WallBand.rgb; row = (uv.y - 0.65625) / 0.25; }
    else if (uv.y > 0.40625 - edge) { colour = _WallShade.rgb; row = (uv.y - 0.40625) / 0.25; }
    else { colour = _WallFoot.rgb; row = (uv.y - 0.25) / 0.15625; }
    // A groove between bands, and light on the edge below it.
    float width = edge * 5.0 + 0.03;
    colour *= 1.0 - 0.16 * (1.0 - smoothstep(0.0, width, row)) + 0.08 * smoothstep(1.0 - width * 1.5, 1.0, row);

    // Under the lip, and in the corner with lower ground.
    vec2 right = vec2(side.y, -side.x);
    vec2 own = place.xz + right * (0.5 - uv.x) * 0.4;   // not beside the corner, where heights are blurred
    float above = Height(own - side * 0.4) - 0.375 - place.y;
    float below = Height(own + side * 0.4);
    float hidden = isLip ? 0.0 : 0.34 * exp(-max(above, 0.0) * 2.6);
    hidden += below > 0.1 ? 0.4 * exp(-max(place.y - below, 0.0) * 2.0) : 0.0;
    // Where another wall comes towards us there is soft shade; where the land ends the edge is rounded and catches the light of both sides.
    vec2 away = vec2(uv.x, 1.0 - uv.x) * 2.0;
    hidden += 0.42 * dot(exp(-away * 1.5), smoothstep(-0.2, 0.3, corners.xy - place.y));
    vec2 rounded = (1.0 - smoothstep(0.0, 0.16, away)) * (1.0 - smoothstep(-0.2, 0.3, corners.zw - place.y));
    float facing = dot(side, Sun) * 0.5 + 0.5;
    facing = mix(facing, dot(side - right, Sun) * 0.3536 + 0.62, rounded.x);
    facing = mix(facing, dot(side + right, Sun) * 0.3536 + 0.62, rounded.y);
    vec3 light = mix(vec3(0.72, 0.66, 0.70), vec3(1.03, 1.01, 0.98), facing);
    Pixel = vec4(colour * light * mix(vec3(1.0), vec3(0.45, 0.42, 0.55), hidden) * tint.rgb, tint.a);
}
#endif
