// What every shader stands on. A shader file says what colour a point has, in a main() under FRAGMENT;
// with a main() of its own under VERTEX it may also move the corners. The rest is here.

layout(std140) uniform Frame {
    mat4 View;
    mat4 Projection;
    vec4 Eye;            // where the camera stands; w is 0 when it looks without perspective
    vec4 Time;           // seconds of the game, of this frame, of the real clock
    vec4 Pixels;         // width, height, pixels in one unit of 1080
    vec4 Ambient;
    vec4 Darkness;
    vec4 Reach;          // where the dark begins and ends
};
uniform mat4 World;
uniform vec4 Tint;

#define SEEN { vec3 place; vec3 normal; vec4 colour; vec4 uv; vec4 uv2; }

// A face shows its front to the viewer, whichever side that is.
vec3 Towards(vec3 normal, vec3 place)
{
    vec3 view = Eye.w == 0 ? vec3(View[0][2], View[1][2], View[2][2]) : Eye.xyz - place;
    return dot(normal, view) < 0 ? -normal : normal;
}

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec4 uv;
layout(location = 4) in vec4 uv2;
out Seen SEEN seen;

// Shows a corner at a place of the world.
void Show(vec3 place)
{
    seen.place = place;
#ifdef FACES
    seen.normal = Towards(normalize(mat3(World) * normal), place);
#endif
    seen.colour = colour * Tint;
    seen.uv = uv;
    seen.uv2 = uv2;
    gl_Position = Projection * View * vec4(place, 1);
}

#ifndef MOVES
void main() { Show((World * vec4(position, 1)).xyz); }
#endif
#endif

#ifdef GEOMETRY
#include "Wide"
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

#if LAMPS > 0
uniform vec4 Lamps[LAMPS * 3];      // place and reach, colour and edge of the cone, way back and cone

vec3 Lamp(vec3 normal, vec4 place, vec4 colour, vec4 back)
{
    vec3 way = place.xyz - seen.place;
    float square = max(dot(way, way), 0.0001), shorter = inversesqrt(square);
    way *= shorter;
    float near = clamp(1 - square * shorter * place.w, 0, 1);
    float cone = clamp(dot(way, back.xyz) * colour.w + back.w, 0, 1);
    return colour.rgb * (near * near * (3 - 2 * near) * cone * max(dot(normal, way), 0));
}
#define LAMP(i) Lamp(normal, Lamps[i * 3], Lamps[i * 3 + 1], Lamps[i * 3 + 2])
#endif

// The light that falls on a face. Written out lamp by lamp, which is many times faster than a loop where there is no graphics card.
vec3 Light(vec3 normal)
{
    vec3 sum = Ambient.rgb * (0.8 + 0.2 * normal.y);
#if LAMPS > 0
    sum += LAMP(0);
#endif
#if LAMPS > 1
    sum += LAMP(1);
#endif
#if LAMPS > 2
    sum += LAMP(2) + LAMP(3);
#endif
#if LAMPS > 4
    sum += LAMP(4) + LAMP(5) + LAMP(6) + LAMP(7);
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
vec3 Faded(vec3 colour) { return mix(colour, Darkness.rgb, Distance()); }
#endif
