// Bad reception: some scan lines are shifted, and a few of them are faint.
#include "Letters/Look"
uniform float _VertexOffsetX = 0;

#ifdef VERTEX
void TransformVertex() { SetWorldPosition((World * vec4(position + vec3(_VertexOffsetX, 0, 0), 1)).xyz); }
#endif

#ifdef FRAGMENT
void main()
{
    float line = floor(surface.uv2.y * 10 * 14), damage = Random(vec2(line, _FaceTex.x));
    vec2 uv = surface.uv.xy + vec2((Random(vec2(line, _FaceTex.y)) - 0.5) * step(0.8, damage) * 14 / textureSize(_MainTex, 0).x, 0);
    DrawGlyph(GlyphCoverage(uv, 0), damage > 0.94 ? 0.35 : 0.9);
}
#endif
