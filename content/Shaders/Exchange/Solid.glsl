// Flat faces: what the flashlight finds, and hardly anything else.
#include "Stage"
#include "Exchange/Beam"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Found = 2.3;     // how much it makes of the light

#ifdef FRAGMENT
void main()
{
    vec3 own = _Color.rgb * seen.colour.rgb * _Albedo, normal = Normal();
    vec3 lit = max(Lit(own, normal), own * _Emit);
    picture = vec4(Faded(lit) + own * min(_Found * Beam(seen.place, normal), vec3(1.25)) + Grain(), 1);
}
#endif
