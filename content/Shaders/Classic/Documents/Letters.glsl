// Text on a page. While the page turns, the text is cut off with it.
#include "Classic/Documents/Page"
uniform sampler2D _MainTex;
uniform vec4 _Offset = vec4(0);      // in pixels

#ifdef VERTEX
void TransformVertex() { SetWorldPosition(vec3(SnapToPixel(World[3].xy) + floor(position.xy * 10 + _Offset.xy + 0.5) * _ScreenView.zw, World[3].z)); }
#endif

#ifdef FRAGMENT
void main()
{
    if (DistanceFromPageEdge(surface.position.x) > 0 || texture(_MainTex, surface.uv.xy).r < 0.5) discard;
    fragColour = surface.colour * _Color;
    fragColour.a *= _Alpha * _ZiruvodoAlpha;
}
#endif
