// Walls of cream, caramel and wood under a round lip. The bands lie below each other in v; light and shade follow the side
// of the wall and the ground above and below it.

uniform sampler2D _Shade;
uniform vec4 _ShadePlace;

between vec3 place;
between vec3 normal;
between vec2 uv;
between vec4 tint;

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    // The shade is baked in the course's own coordinates; a preview moves and turns the course.
    place = Position;
    normal = Normal;
    uv = Uv;
    // Light and shade are worked out below; what is left of the mesh's colour is its tint.
    tint = vec4(Colour.rgb / max(Colour.r, max(Colour.g, Colour.b)), Colour.a) * _Color;
}
#endif

#ifdef FRAGMENT
float Height(vec2 at) { return texture(_Shade, at * _ShadePlace.xy + _ShadePlace.zw).r * 16.0; }

void main()
{
    vec3 out3 = normalize(normal);
    vec2 side = abs(out3.x) > abs(out3.z) ? vec2(sign(out3.x), 0.0) : vec2(0.0, sign(out3.z));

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
    // Walls reach over whole tiles, so u tells how far it is to the next corner. Where another wall comes towards us there is
    // soft shade; where the land ends the edge is rounded and catches the light of both sides.
    vec2 sun = normalize(vec2(-0.55, -0.75));
    float facing = dot(side, sun) * 0.5 + 0.5;
    for (int i = -1; i <= 1; i += 2)
    {
        vec2 along = right * float(i);
        float away = (i > 0 ? 1.0 - uv.x : uv.x) * 2.0;
        vec2 beyond = place.xz + along * (away + 0.35);
        hidden += 0.42 * exp(-away * 1.5) * smoothstep(-0.2, 0.3, Height(beyond + side * 0.45) - place.y);
        float ends = smoothstep(0.3, -0.2, Height(beyond - side * 0.45) - place.y);
        float round = smoothstep(0.16, 0.0, away) * ends;
        facing = mix(facing, dot(normalize(side + along), sun) * 0.5 + 0.62, round);
    }
    vec3 light = mix(vec3(0.72, 0.66, 0.70), vec3(1.03, 1.01, 0.98), facing);
    Pixel = vec4(colour * light * mix(vec3(1.0), vec3(0.45, 0.42, 0.55), hidden) * tint.rgb, tint.a);
}
#endif
