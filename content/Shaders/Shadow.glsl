// A soft dark area, such as the shadow below a character.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(0.0, 0.0, 0.02, 0.55);
uniform float _Alpha = 1;
uniform float _Soft = 0.7;      // distance from the edge at which it is darkest, as a fraction of the radius

#ifdef FRAGMENT
void main()
{
    bool isRound = surface.uv.xy != vec2(0);
    float edge = isRound ? 1 - length(surface.uv.xy * 2 - 1) : surface.colour.a;
    fragColour = vec4(_Color.rgb, _Color.a * _Alpha * (isRound ? surface.colour.a : 1.0) * smoothstep(0.0, _Soft, edge));
}
#endif
