// Where the hull has been cut: a clean edge, as of a doll's house.
#include "Stage"
#include "Tugboat/Peel"
uniform vec4 _Color = vec4(1);
uniform float _Emit = 1;

#ifdef FRAGMENT
void main()
{
    if (Opened(seen.place) < 0) discard;
    picture = vec4(_Color.rgb * seen.colour.rgb * _Emit + Grain(), 1);
}
#endif
