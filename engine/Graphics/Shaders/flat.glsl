between vec2 uv;
between vec4 colour;

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    uv = Uv * _MainTexPlace.xy + _MainTexPlace.zw;
    colour = Colour * _Color;
}
#endif

#ifdef FRAGMENT
void main()
{
    Pixel = MainTexture(uv) * colour;
}
#endif
