// The sky, and what is far away: that takes on the colour of the air above the horizon. An alpha below 1 marks what shines by itself.

between vec4 colour;

#ifdef VERTEX
void main()
{
    gl_Position = ToClip(Position);
    float away = length(Position);
    // Behind everything, however far the camera sees.
    gl_Position.z = gl_Position.w * (0.9990 + 0.0009 * clamp(away / 4.0, 0.0, 1.0));
    float height = Position.y / 4.0;
    // Close below the horizon it takes on the colour of water: where a sea ends before it, the far land still stands in the sea.
    vec3 sky = height > 0.0 ? mix(_SkyLow.rgb, _SkyTop.rgb, sqrt(min(1.0, height * 6.0)))
        : mix(_SkyLow.rgb, _Shallows.rgb, sqrt(sqrt(min(1.0, -height * 1.5))));
    float haze = away > 3.95 ? 1.0 : smoothstep(0.5, 4.0, away) * 0.5;
    // Of what shines, alpha tells how much the sky shows through.
    colour = vec4(Colour.a < 1.0 ? mix(Colour.rgb, sky, Colour.a) : mix(Colour.rgb * _Air.rgb, sky, haze), 1.0);
}
#endif

#ifdef FRAGMENT
void main() { Pixel = vec4(colour.rgb * _Color.rgb, 1.0); }
#endif
