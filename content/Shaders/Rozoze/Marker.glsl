// A marker on the ground. Only what is more than _Through metres closer to the camera hides it: Rozoze does, but uneven ground just in front of it does not.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Through = 2.2;

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    SetWorldPosition(worldPosition);
    vec4 nearer = Projection * (View * vec4(worldPosition + normalize(CameraPosition.xyz - worldPosition) * _Through, 1));
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb, _Color.a * surface.colour.a * _Albedo * (1 - FogAmount())); }
#endif
