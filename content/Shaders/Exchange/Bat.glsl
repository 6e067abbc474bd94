// A bat. The further a vertex is from the centre line, the more it moves as a wing. _TimeOffset sets the phase.
#include "Common"
#include "Exchange/Beam"
uniform vec4 _Color = vec4(1);
uniform float _Strength = 1;
uniform float _TimeOffset = 0;

#ifdef VERTEX
void TransformVertex()
{
    float beat = sin(Time.x * 17 + _TimeOffset * 61), fromMiddle = abs(position.x);
    vec3 p = position;
    p.y += fromMiddle * beat * 0.75 - 0.06 * beat;
    p.x *= 1 - 0.28 * beat * beat;
    SetWorldPosition((World * vec4(p, 1)).xyz);
}
#endif
#ifdef FRAGMENT
void main()
{
    vec3 baseColour = _Color.rgb * surface.colour.rgb;
    fragColour = vec4(baseColour * _Strength * (1 - 0.5 * FogAmount()) + baseColour * Flashlight(surface.position) + Dither(), 1);
}
#endif
