// What every shader stands on. A shader file says what colour a point has, in a main() under FRAGMENT;
// with a Place() of its own under VERTEX it may also move the corners. The rest is here.

uniform mat4 View;
uniform mat4 Projection;
uniform vec4 Eye;            // where the camera stands; w is 0 when it looks without perspective
uniform vec3 Ahead;          // the way it looks
uniform vec2 Time;           // seconds of the game, from 0 again every nine hours, and of this frame
uniform vec3 Pixels;         // width, height, pixels in one unit of 1080
uniform vec3 Ambient;
uniform vec3 Darkness;
uniform vec2 Reach;          // where the dark begins and ends
uniform mat4 World;
uniform vec4 Tint;
uniform float _Width = 1.8;  // of lines and points, in units of 1080 to the picture's height

// From 0 to 1, and quite another number for the next angle. Some cards only know the sine of small ones:
// full turns are taken off before, in two parts, so that nothing is lost by rounding.
float Scatter(float angle)
{
    float turns = floor(angle / 6.2831853);
    return fract(sin(angle - turns * 6.28125 - turns * 0.0019353072) * 43758.5453);
}

// Always the same for the same place, and like none of its neighbours.
float Chance(vec2 at) { return Scatter(dot(at, vec2(12.9898, 78.233))); }

#define SEEN { vec3 place; vec3 normal; vec4 colour; vec4 uv; vec4 uv2; }

// A face shows its front to the viewer, whichever side that is.
vec3 Towards(vec3 normal, vec3 place)
{
    vec3 view = Eye.w == 0 ? -Ahead : Eye.xyz - place;
    return dot(normal, view) < 0 ? -normal : normal;
}

#if LAMPS > 0
uniform vec4 Lamps[LAMPS * 3];      // place and reach, colour and edge of the cone, direction of the cone

// A lamp as a place sees it: the way there in shares of its reach, and how deep inside of its cone the place is.
vec4 Way(int lamp, vec3 place)
{
    vec3 way = (Lamps[lamp * 3].xyz - place) * Lamps[lamp * 3].w;
    return vec4(way, dot(way, Lamps[lamp * 3 + 2].xyz));
}
#define LAMPLIGHT { vec4 way[LAMPS]; flat vec4 shine[LAMPS]; }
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
out Seen SEEN seen;
vec3 position;
float width = 1;             // Place() may make a line wider or thinner than the others
#if LAMPS > 0 && defined(HANDSON)
out Lamplight LAMPLIGHT lamplight;
#endif

// Shows a corner at a place of the world.
void Show(vec3 place)
{
    seen.place = place;
#if LAMPS > 0 && defined(HANDSON)
    for (int i = 0; i < LAMPS; i++)
    {
        lamplight.way[i] = Way(i, place);
        lamplight.shine[i] = Lamps[i * 3 + 1];
    }
#endif
#ifdef FACES
    seen.normal = Towards(normalize(mat3(World) * normal), place);
#endif
    seen.colour = colour * Tint;
    seen.uv = uv;
    seen.uv2 = uv2;
    gl_Position = Projection * (View * vec4(place, 1));
}

void Place();
#ifndef MOVES
void Place() { Show((World * vec4(position, 1)).xyz); }
#endif

#if defined(LINES) || defined(POINTS)
#include "Wide"
#else
void Widen() { }
#endif

void HandOn();      // comes from the game
void main()
{
    position = corner;
    TakeEnd();
    Place();
    Widen();
    HandOn();
}
#endif

#ifdef FRAGMENT
in Seen SEEN seen;
#if defined(LINES) || defined(POINTS)
in vec2 across;      // from -1 to 1 over the width, with a soft pixel on each side
flat in float soft;
#endif
out vec4 picture;

// How much of this pixel a thin thing covers: 1 for solid shapes.
float Covered()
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
    return seen.normal;
#else
    return Towards(normalize(cross(dFdx(seen.place), dFdy(seen.place))), seen.place);
#endif
}

#if LAMPS > 0 && defined(HANDSON)
in Lamplight LAMPLIGHT;
#define LAMP(i) Lamp(normal, way[i], shine[i])
#else
#define LAMP(i) Lamp(normal, Way(i, seen.place), Lamps[i * 3 + 1])
#endif

vec3 Lamp(vec3 normal, vec4 way, vec4 shine)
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
#if LAMPS > 0
    sum += LAMP(0) + LAMP(1) + LAMP(2);
#endif
#if LAMPS > 3
    sum += LAMP(3) + LAMP(4) + LAMP(5) + LAMP(6) + LAMP(7);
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
float Grain() { return (fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) - 0.5) / 255; }

// 0 near, 1 where distance has swallowed everything.
float Distance() { return Eye.w * smoothstep(Reach.x, Reach.y, length(Eye.xyz - seen.place)); }
vec3 Faded(vec3 colour) { return mix(colour, Darkness, Distance()); }
#endif
