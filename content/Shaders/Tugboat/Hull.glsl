// The boat's outside. Where it opens, its edge still glows for a moment.
#include "Stage"
#include "Tugboat/Peel"
uniform float _Emit = 0;

#ifdef FRAGMENT
void main()
{
    float edge = 0;
    if (_TugboatPeel > 0 && BeforeTheCut(seen.place))
    {
        float opened = Opened(seen.place);
        if (opened > 0) discard;
        edge = smoothstep(-0.5, 0, opened);
    }
    vec3 own = seen.colour.rgb;
    vec3 lit = max(Lit(own, Normal()), own * _Emit);
    picture = vec4(Faded(lit) + edge * vec3(1, 0.55, 0.2) + Grain(), 1);
}
#endif
