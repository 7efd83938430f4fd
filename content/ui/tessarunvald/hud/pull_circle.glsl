// The circle around the ball. At rest it shows where a press counts; pulled, a ring fills from the start of the power to its end.

uniform vec4 _Radii;    // in units: half the picture, the circle at rest, the start of the power, its end
uniform float _Spread;  // 0 at rest, 1 during a pull
uniform float _Fill;    // the power, from 0 to 1
uniform float _Power;   // what the power leaves of 1, at least 0.1
uniform float _Fade;    // the same, at least 0.5

float Inside(float radius, float r) { return 1.0 - smoothstep(radius - 0.8, radius + 0.8, r); }

void main()
{
    vec2 p = (uv - 0.5) * 2.0 * _Radii.x;
    float r = length(p);
    float rim = mix(_Radii.y, mix(_Radii.z, _Radii.w, _Fill), _Spread);
    float glow = 0.4 * smoothstep(0.3 * rim, rim, r);
    float ring = (0.42 - 0.16 * _Power) * (1.0 - Inside(_Radii.z, r));
    float along = (fract(atan(p.y, p.x) * 72.0 / 6.2831853) - 0.5) * _Radii.w * 6.2831853 / 72.0;
    float dots = Inside(2.2, length(vec2(along, r - _Radii.w))) * _Spread;
    float white = max(max(mix(glow, ring, _Spread) * Inside(rim, r), Inside(2.0, abs(r - rim))), dots);
    float shade = 0.1 * _Fade * _Spread * Inside(_Radii.z, r);
    Pixel = vec4(mix(Ink, vec3(1.0), white / max(white + shade, 0.001)), max(white, shade)) * MainTexture(uv) * colour;
}
