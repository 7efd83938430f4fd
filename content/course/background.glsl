// What is far away takes on the colour of the air above the horizon.

between vec4 colour;

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    // Behind everything, however far the camera sees.
    gl_Position.z = gl_Position.w * (0.9990 + 0.0009 * clamp(length(Position) / 4.0, 0.0, 1.0));
    float haze = smoothstep(0.5, 4.0, length(Position)) * 0.55;
    colour = length(Position) > 3.6 ? Colour : mix(Colour, vec4(0.90, 0.97, 1.0, 1.0), haze);
}
#endif

#ifdef FRAGMENT
void main() { Pixel = vec4(colour.rgb * _Color.rgb, 1.0); }
#endif
