// Flat paper. Shapes that are drawn around their own centre can be enlarged by some font pixels.
#include "Classic/Documents/Page"
uniform vec4 _Grow = vec4(0);        // on the left, below, on the right and above, in font pixels
uniform vec4 _Fine = vec4(0);        // offset in font pixels

#ifdef VERTEX
void TransformVertex()
{
    vec2 screenPosition = SnapToPixel((World * vec4(position, 1)).xy);
    vec2 offset = vec2(position.x < 0 ? -_Grow.x : _Grow.z, position.y < 0 ? -_Grow.y : _Grow.w) + _Fine.xy;
#ifdef LINES
    // About as wide as a glyph's thinnest stroke. The offset by half the width aligns lines to whole pixels.
    width = _ZiruvodoPixel / (_Width * Resolution.z);
    offset = vec2(0.5);
#endif
    SetWorldPosition(vec3(screenPosition + offset * _ZiruvodoPixel * _ScreenView.zw, World[3].z));
}
#endif

#ifdef FRAGMENT
void main()
{
    float pageEdgeDistance = DistanceFromPageEdge(surface.position.x);
    if (pageEdgeDistance > 0 || Coverage() < 0.5) discard;
    fragColour = surface.colour * _Color;
    fragColour.rgb *= _Albedo;
    fragColour.a *= _Alpha * _ZiruvodoAlpha * step(0.01, _Albedo);
    // The page above casts a shadow with a hard edge.
    if (abs(_Flip) > 0.5 && pageEdgeDistance > -5) fragColour.rgb *= 0.72;
}
#endif
