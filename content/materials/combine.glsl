// Puts a finished picture somewhere else: what is seen through it is black.

between vec2 uv;

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    uv = Uv;
}
#endif

#ifdef FRAGMENT
void main() { Pixel = vec4(texture(_MainTex, uv).rgb, 1.0); }
#endif
