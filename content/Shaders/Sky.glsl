// The sky behind everything: a gradient from the horizon to the zenith, and a point for each star.
#pragma depth test
#include "Common"
uniform vec4 _Horizon = vec4(0.16, 0.17, 0.30, 1);
uniform vec4 _Zenith = vec4(0.03, 0.035, 0.09, 1);
uniform float _Height = 0.45;   // height of the light at the horizon, 1 is the zenith
uniform float _Stars = 0.5;

#ifdef VERTEX
const float Farthest = 0.99999;

void TransformVertex()
{
    SetWorldPosition(vec3(0));
#ifdef POINTS
    // The vertex is the direction of the star.
    surface.position = position;
    gl_Position = Projection * vec4(mat3(View) * position, 0);
    gl_Position = CameraPosition.w == 0 ? vec4(2) : vec4(gl_Position.xy, gl_Position.w * Farthest, gl_Position.w);
#else
    // The vertex is a corner of the screen, from -1 to 1.
    vec2 ahead = (position.xy + vec2(Projection[2][0], Projection[2][1])) / vec2(Projection[0][0], Projection[1][1]);
    surface.position = transpose(mat3(View)) * vec3(ahead, -1);
    gl_Position = vec4(position.xy, Farthest, 1);
#endif
}
#endif

#ifdef FRAGMENT
void main()
{
    float up = max(normalize(surface.position).y, 0);
    fragColour = vec4(mix(_Horizon.rgb, _Zenith.rgb, smoothstep(0.0, 1.0, up / _Height)) + Dither(), 1);
#ifdef POINTS
    fragColour.rgb += surface.colour.a * _Stars * smoothstep(0.04, 0.3, up) * Coverage();
#endif
}
#endif
