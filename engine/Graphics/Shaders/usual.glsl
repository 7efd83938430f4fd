// The vertex stage of all shaders that bring none.

between vec2 uv;
between vec4 colour;
between vec3 normal;   // zero when the mesh has none
between vec3 place;    // in the world

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    uv = Uv * _MainTexPlace.xy + _MainTexPlace.zw;
    colour = Colour * _Color;
    normal = ToWorldNormal(Normal);
    place = (_ToWorld * vec4(Position, 1.0)).xyz;
}
#endif
