// Stands before every shader. A file brings both stages, inside #ifdef VERTEX and #ifdef FRAGMENT, each with a main.
// What goes from one to the other is declared once, outside: "between vec2 uv;".

uniform mat4 _View;
uniform mat4 _Projection;
uniform vec3 _CameraPosition;
uniform float _Time;               // seconds since the start
uniform vec3 _LightDirection;      // the way the light goes, in the world
uniform vec4 _LightColour;
uniform vec4 _Color;
uniform sampler2D _MainTex;
// Each texture has such a place: scale in xy, offset in zw. Those of other textures are declared beside them.
uniform vec4 _MainTexPlace;
uniform bool _MainTexIsTarget;

// Targets hold colours already multiplied by their alpha; this gives them back as they were drawn.
vec4 MainTexture(vec2 uv)
{
    vec4 texel = texture(_MainTex, uv);
    if (_MainTexIsTarget && texel.a > 0.0) texel.rgb /= texel.a;
    return texel;
}

// The colour of the light. Where it is off, shapes can still be made out.
vec3 Lamp() { return max(_LightColour.rgb, vec3(0.46, 0.50, 0.68)); }

#ifdef VERTEX

#define between out

layout(location = 0) in vec3 meshPosition;
layout(location = 1) in vec3 meshNormal;
layout(location = 2) in vec2 meshUv;
layout(location = 3) in vec4 meshColour;
layout(location = 4) in ivec4 meshBones;
layout(location = 5) in vec4 meshWeights;
layout(location = 6) in vec4 toWorld0;
layout(location = 7) in vec4 toWorld1;
layout(location = 8) in vec4 toWorld2;
layout(location = 9) in vec4 ownColour;

layout(std140) uniform Skeleton { vec4 boneRows[768]; };
uniform vec4 clipArea;

vec3 Position;
vec3 Normal;       // zero when the mesh has none
vec2 Uv;
vec4 Colour;       // white when the mesh has none
ivec4 Bones;
vec4 Weights;
mat4 _ToWorld;

vec4 ToView(vec3 position) { return _View * (_ToWorld * vec4(position, 1.0)); }
vec4 ToClip(vec3 position) { return _Projection * ToView(position); }

// Right also for uneven scales.
vec3 ToWorldNormal(vec3 normal)
{
    vec3 x = _ToWorld[0].xyz, y = _ToWorld[1].xyz, z = _ToWorld[2].xyz;
    vec3 turned = cross(y, z) * normal.x + cross(z, x) * normal.y + cross(x, y) * normal.z;
    return dot(cross(x, y), z) < 0.0 ? -turned : turned;
}

#else

#define between in

layout(location = 0) out vec4 Pixel;

#endif

#define main stage
