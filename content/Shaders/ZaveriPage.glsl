// A page in the typewriter, whose rows of text move up.
#include "Panel"
uniform vec4 _Color = vec4(1);
uniform vec2 _Offset2 = vec2(0);
uniform float _Row = 0.0625;  // height of a row, in the panel's units

#ifdef FRAGMENT
void main()
{
    float up = (surface.uv.y + _Offset2.y) / _Row, row = floor(up), column = floor(surface.uv.x * 52);
    float rowLength = 0.12 + 0.5 * Random(vec2(row, 3));
    float typed = step(abs(fract(up) - 0.45), 0.22) * step(0.18, Random(vec2(column, row))) * step(surface.uv.x + 0.36, rowLength) * step(-0.36, surface.uv.x) * step(0.2, Random(vec2(row, 7)));
    vec3 baseColour = _Color.rgb * surface.colour.rgb * Light(Normal());
    fragColour = vec4(baseColour * (1 - 0.55 * typed) + Dither(), 1);
}
#endif
