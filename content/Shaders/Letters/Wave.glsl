// Text that moves with slow waves.
#include "Letters/Look"
uniform float _Sway = 2.6;     // amplitude, in canvas units

#ifdef VERTEX
void TransformVertex()
{
    float phase = uv2.x * 10;
    SetWorldPosition((World * vec4(position + vec3(0, sin(phase * 1.3 - Time.x * 2.2) * _Sway, 0), 1)).xyz);
}
#endif

#ifdef FRAGMENT
void main() { DrawGlyph(GlyphCoverage(surface.uv.xy, 0), 1); }
#endif
