// Edges and wires, faint in the dark.
#pragma blend alpha
#include "Common"
#include "Exchange/Beam"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _Dark = 0.07;  // opacity without light

#ifdef FRAGMENT
void main()
{
    fragColour = _Color * surface.colour;
    fragColour.rgb *= _Albedo;
    fragColour.a *= _Alpha * Coverage() * (_Dark * (1 - FogAmount()) + min(Flashlight(surface.position).r, 1));
}
#endif
