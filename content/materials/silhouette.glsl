// One flat colour, wherever something stands in front.

#ifdef VERTEX
void main() { gl_Position = ToClip(Position); }
#endif

#ifdef FRAGMENT
void main() { Pixel = _Color; }
#endif
