// The wind's arrow. Its node looks along the wind; it is drawn flat on the screen, as on a compass, so that it is never foreshortened.

between vec2 uv;
between vec4 colour;

#ifdef VERTEX
void main()
{
    vec3 right = vec3(_View[0].x, _View[1].x, _View[2].x);
    vec3 ahead = cross(right, vec3(0.0, 1.0, 0.0));
    vec2 along = normalize(vec2(dot(_ToWorld[2].xyz, right), dot(_ToWorld[2].xyz, ahead)) + vec2(0.0, 1e-9));
    vec2 offset = (along * Position.z + vec2(along.y, -along.x) * Position.x) * length(_ToWorld[0].xyz);
    gl_Position = _Projection * (ToView(vec3(0.0)) + vec4(offset, 0.0, 0.0));
    uv = Uv + _MainTexPlace.zw;
    colour = Colour;
}
#endif

#ifdef FRAGMENT
void main()
{
    Pixel = MainTexture(uv) * colour;
}
#endif
