// What every shader stands on. A shader file says what colour a point has, in a main() under FRAGMENT;
// with a Place() of its own under VERTEX it may also move the corners. The rest is here.

uniform mat4 View;
uniform mat4 Projection;
uniform vec4 CameraPosition;            // where the camera stands; w is 0 when it looks without perspective
uniform vec3 CameraDirection;          // the way it looks
uniform vec2 Time;           // seconds of the game, from 0 again every nine hours, and of this frame
uniform vec3 Resolution;         // width, height, pixels in one unit of 1080
uniform vec3 Ambient;
uniform vec3 FogColour;
uniform vec2 FogRange;          // where the dark begins and ends
uniform mat4 World;
uniform vec4 Tint;
uniform float _Width = 1.8;  // of lines and points, in units of 1080 to the picture's height

// From 0 to 1, and quite another number for the next angle. Some cards only know the sine of small ones:
// full turns are taken off before, in two parts, so that nothing is lost by rounding.
float Hash(float angle)
{
    float turns = floor(angle / 6.2831853);
    return fract(sin(angle - turns * 6.28125 - turns * 0.0019353072) * 43758.5453);
}

// Always the same for the same place, and like none of its neighbours.
float Random(vec2 at) { return Hash(dot(at, vec2(12.9898, 78.233))); }

#define SURFACE { vec3 position; vec3 normal; vec4 colour; vec4 uv; vec4 uv2; }

// A face shows its front to the viewer, whichever side that is.
vec3 FaceCamera(vec3 normal, vec3 place)
{
    vec3 view = CameraPosition.w == 0 ? -CameraDirection : CameraPosition.xyz - place;
    return dot(normal, view) < 0 ? -normal : normal;
}

#if LIGHTS > 0
uniform vec4 Lights[LIGHTS * 3];      // place and reach, colour and edge of the cone, direction of the cone

// A lamp as a place sees it: the way there in shares of its reach, and how deep inside of its cone the place is.
vec4 ToLight(int lamp, vec3 place)
{
    vec3 way = (Lights[lamp * 3].xyz - place) * Lights[lamp * 3].w;
    return vec4(way, dot(way, Lights[lamp * 3 + 2].xyz));
}
#define LIGHT_VARYINGS { vec4 way[LIGHTS]; flat vec4 shine[LIGHTS]; }
#endif

#ifdef VERTEX
layout(location = 0) in vec3 corner;
#ifdef LINES
#include "Ends"
#else
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec4 uv;
layout(location = 4) in vec4 uv2;
void TakeEnd() { }
#endif
out SurfaceData SURFACE surface;
vec3 position;
float width = 1;             // Place() may make a line wider or thinner than the others
#if LIGHTS > 0 && defined(PASSES_UNIFORMS)
out LightVaryings LIGHT_VARYINGS lightVaryings;
#endif

// Shows a corner at a place of the world.
void SetWorldPosition(vec3 place)
{
    surface.position = place;
#if LIGHTS > 0 && defined(PASSES_UNIFORMS)
    for (int i = 0; i < LIGHTS; i++)
    {
        lightVaryings.way[i] = ToLight(i, place);
        lightVaryings.shine[i] = Lights[i * 3 + 1];
    }
#endif
#ifdef FACES
    surface.normal = FaceCamera(normalize(mat3(World) * normal), place);
#endif
    surface.colour = colour * Tint;
    surface.uv = uv;
    surface.uv2 = uv2;
    gl_Position = Projection * (View * vec4(place, 1));
}

void TransformVertex();
#ifndef CUSTOM_VERTEX
void TransformVertex() { SetWorldPosition((World * vec4(position, 1)).xyz); }
#endif

#if defined(LINES) || defined(POINTS)
#include "Wide"
#else
void ExpandLine() { }
#endif

void PassUniforms();      // comes from the game
void main()
{
    position = corner;
    TakeEnd();
    TransformVertex();
    ExpandLine();
    PassUniforms();
}
#endif

#ifdef FRAGMENT
in SurfaceData SURFACE surface;
#if defined(LINES) || defined(POINTS)
in vec2 across;      // from -1 to 1 over the width, with a soft pixel on each side
flat in float soft;
#endif
out vec4 fragColour;

// How much of this pixel a thin thing covers: 1 for solid shapes.
float Coverage()
{
#if defined(LINES) || defined(POINTS)
    return clamp((1 - length(across)) / soft, 0, 1);
#else
    return 1.0;
#endif
}

// From the mesh or, where it has none, from how the face lies.
vec3 Normal()
{
#ifdef FACES
    return surface.normal;
#else
    return FaceCamera(normalize(cross(dFdx(surface.position), dFdy(surface.position))), surface.position);
#endif
}

#if LIGHTS > 0 && defined(PASSES_UNIFORMS)
in LightVaryings LIGHT_VARYINGS;
#define LIGHT(i) LightContribution(normal, way[i], shine[i])
#else
#define LIGHT(i) LightContribution(normal, ToLight(i, surface.position), Lights[i * 3 + 1])
#endif

vec3 LightContribution(vec3 normal, vec4 way, vec4 shine)
{
    float square = max(dot(way.xyz, way.xyz), 1e-12), shorter = inversesqrt(square);
    float near = clamp(1 - square * shorter, 0, 1);
    float cone = clamp(way.w * shorter + shine.w, 0, 1);
    return shine.rgb * (near * near * (3 - 2 * near) * cone * max(dot(normal, way.xyz) * shorter, 0));
}

// The light that falls on a face. Written out lamp by lamp, which is many times faster than a loop where there is no graphics card.
vec3 Light(vec3 normal)
{
    vec3 sum = Ambient * (0.8 + 0.2 * normal.y);
#if LIGHTS > 0
    sum += LIGHT(0) + LIGHT(1) + LIGHT(2);
#endif
#if LIGHTS > 3
    sum += LIGHT(3) + LIGHT(4) + LIGHT(5) + LIGHT(6) + LIGHT(7);
#endif
    return sum;
}

// A surface in that light. Some of the light shows whatever the surface's colour, so that a warm lamp is warm on blue ground.
vec3 Lit(vec3 own, vec3 normal)
{
    float grey = dot(own, vec3(0.3, 0.5, 0.2));
    return mix(own, vec3(grey), 0.25) * Light(normal);
}

// A grain finer than one step of brightness: without it dark gradients fall into stripes.
float Dither() { return (fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) - 0.5) / 255; }

// 0 near, 1 where distance has swallowed everything.
float FogAmount() { return CameraPosition.w * smoothstep(FogRange.x, FogRange.y, length(CameraPosition.xyz - surface.position)); }
vec3 ApplyFog(vec3 colour) { return mix(colour, FogColour, FogAmount()); }
#endif
