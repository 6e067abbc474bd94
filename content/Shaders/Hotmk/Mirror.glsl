// The hall once more, upside down, as black water has it: duller the deeper, and never quite still.
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 0.75;
const float Surface = -60.6, Depth = 34;

#ifdef FRAGMENT
void main()
{
    float deep = clamp((Surface - seen.place.y) / Depth, 0, 1);
    float wave = sin(seen.place.y * 2.6 + Time.x * 0.8 + 1.5 * sin(seen.place.x * 0.21 + Time.x * 0.3));
    picture = vec4(_Color.rgb * seen.colour.rgb * (_Albedo * (1 - 0.7 * deep) * (0.88 + 0.12 * wave)) + Grain(), 1);
}
#endif
