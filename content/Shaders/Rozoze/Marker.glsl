// Lies on the ground, and shows through a hill, but not through her: what is less than _Through nearer to the eye does not hide it.
#pragma blend alpha
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Through = 2.2;

#ifdef VERTEX
void Place()
{
    vec3 place = (World * vec4(position, 1)).xyz;
    Show(place);
    vec4 nearer = Projection * (View * vec4(place + normalize(Eye.xyz - place) * _Through, 1));
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
void main() { picture = vec4(_Color.rgb * seen.colour.rgb, _Color.a * seen.colour.a * _Albedo * (1 - Distance())); }
#endif
