// The circle around the ball. At rest it shows where a press counts. During a pull it shows what letting go does: nothing inside of the
// dark disc, and a shot in the ring around it, from soft on its inside to hard on its outside. The ring fills up to the power. It is clear
// on the side of the finger, and leaves the course free to which the shot goes.

uniform vec4 _Radii;    // in units: half the picture, the circle at rest, the start of the power, its end
uniform float _Spread;  // 0 at rest, 1 during a pull
uniform vec4 _Way;      // from the ball to the finger, of length 1
uniform float _Ready;   // 1 while letting go shoots
uniform float _Fill;    // the power, from 0 to 1
uniform float _Power;   // what the power leaves of 1, at least 0.1
uniform float _Fade;    // the same, at least 0.5

float Inside(float radius, float r) { return 1.0 - smoothstep(radius - 0.8, radius + 0.8, r); }

// The colours of the arrow.
vec3 Heat(float power)
{
    vec3 soft = mix(vec3(0.0, 0.75, 1.0), vec3(0.0, 1.0, 0.16), clamp(power * 3.0, 0.0, 1.0));
    vec3 hard = mix(vec3(1.0, 0.96, 0.0), vec3(1.0, 0.46, 0.0), clamp(power * 3.0 - 2.0, 0.0, 1.0));
    return mix(soft, hard, clamp(power * 3.0 - 1.0, 0.0, 1.0));
}

void main()
{
    vec2 p = (uv - 0.5) * 2.0 * _Radii.x;
    float r = length(p);
    float rim = mix(_Radii.y, mix(_Radii.z, _Radii.w, _Fill), _Spread);
    float filled = Inside(rim, r) * _Ready;

    float near = smoothstep(-0.2, 0.75, dot(p, _Way.xy) / max(r, 0.001));
    float idle = Inside(_Radii.z, r);
    float shade = idle * mix(0.38, 0.1 * _Fade, _Ready);
    float heat = (Inside(_Radii.w, r) - idle) * mix(0.35 + 0.1 * _Power, 0.9, filled) * mix(0.1, 1.0, near);
    vec3 paint = mix(Ink, Heat((r - _Radii.z) / (_Radii.w - _Radii.z)), heat / max(heat + shade, 0.001));
    float cover = (heat + shade) * _Spread;

    float glow = 0.4 * smoothstep(0.3 * rim, rim, r) * Inside(rim, r) * (1.0 - _Spread);
    float white = max(max(glow, Inside(2.5, abs(r - rim))), 0.7 * Inside(1.5, abs(r - _Radii.w)) * _Spread * mix(0.4, 1.0, near));
    float alpha = white + cover * (1.0 - white);
    Pixel = vec4(mix(paint, vec3(1.0), white / max(alpha, 0.001)), alpha) * MainTexture(uv) * colour;
}
