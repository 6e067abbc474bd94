// Lines as everywhere, but what is on the far side of the hall has thinner ones: it is only there.
#pragma blend alpha
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
const float Near = -6, Far = 9, Least = 0.3;

#ifdef FRAGMENT
void main()
{
    float behind = dot(seen.place.xz, normalize(Ahead.xz));
    picture = _Color * seen.colour;
    picture.rgb *= _Albedo;
    picture.a *= _Alpha * Covered() * mix(1, Least, smoothstep(Near, Far, behind));
}
#endif
