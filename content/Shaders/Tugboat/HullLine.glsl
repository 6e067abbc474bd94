// The boat's edges; they go where its faces go.
#pragma blend alpha
#include "Stage"
#include "Tugboat/Peel"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    if (_TugboatPeel > 0 && BeforeTheCut(seen.place) && Opened(seen.place) > 0) discard;
    picture = _Color * seen.colour;
    picture.rgb *= _Albedo;
    picture.a *= _Alpha * Covered() * (1 - Distance());
}
#endif
