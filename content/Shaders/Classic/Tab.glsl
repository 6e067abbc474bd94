// The background of a tab: dark, with its corners cut off, and an arrow on each side that can point at the actor. Everything is aligned to whole pixels.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform vec4 _Plate = vec4(0.0275, 0.0314, 0.0549, 0.9);
uniform vec4 _Color = vec4(1);
uniform vec4 _Extent = vec4(0);      // half the size in pixels
uniform vec4 _Triangle = vec4(0);    // heights of the arrows below, on the left, above and on the right, in pixels
uniform vec4 _Tips = vec4(0);        // offsets of the tips from the centre, in pixels: x for the arrows below and above, y for those at the sides
uniform float _Corner = 6;            // pixels that are cut off the corners
uniform float _Step = 1;             // size of the steps in slanted edges, in pixels
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

#ifdef VERTEX
void TransformVertex()
{
    vec2 pixels = position.xy * (_Extent.xy + 1 + max(max(_Triangle.x, _Triangle.y), max(_Triangle.z, _Triangle.w)));
    SetWorldPosition(vec3(World[3].xy + pixels * _ScreenView.zw, World[3].z));
    surface.uv.xy = pixels;
}
#endif

#ifdef FRAGMENT
// Whether a pixel is inside an arrow. fromEdge is its distance from the edge, fromTip its distance from the tip along the edge.
bool IsInsideArrow(float fromEdge, float fromTip, float height) { fromTip = abs(fromTip); return fromEdge > 0 && fromEdge < height && fromTip < ceil((height - fromEdge) / _Step) * _Step; }

void main()
{
    vec2 pixel = floor(surface.uv.xy) + 0.5, fromEdge = abs(pixel) - _Extent.xy, fromTip = pixel - _Tips.xy;
    vec2 steps = floor(-fromEdge / _Step);
    bool inside = steps.x >= 0 && steps.y >= 0 && (steps.x + steps.y) * _Step >= _Corner;
    inside = inside || IsInsideArrow(fromEdge.y, fromTip.x, floor(surface.uv.y < 0 ? _Triangle.x : _Triangle.z));
    inside = inside || IsInsideArrow(fromEdge.x, fromTip.y, floor(surface.uv.x < 0 ? _Triangle.y : _Triangle.w));
    if (!inside) discard;
    fragColour = _Plate * _Color;
}
#endif
