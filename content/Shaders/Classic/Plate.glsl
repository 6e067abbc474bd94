// A dark rectangle with hard edges, such as the background of a window. Arrows can point at the window's target. Everything is aligned to whole pixels.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform vec4 _Plate = vec4(0.0275, 0.0314, 0.0549, 0.9);
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;
uniform vec4 _Extent = vec4(0);      // half the size in pixels; 0 uses the node's scale
uniform vec4 _Triangle = vec4(0);    // height of the arrow below, height of the arrow above, and their offset from the centre, in pixels
uniform vec4 _Sides = vec4(0);       // the same for the arrows on the left and on the right, whose offset is vertical
uniform vec4 _Dimensions = vec4(0);  // w: distance from the node up to the window's centre, in pixels
uniform float _Step = 1;             // size of the steps in the arrow's edges, in pixels
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

vec2 Extent() { return _Extent.x > 0 ? _Extent.xy : vec2(length(World[0].xyz), length(World[1].xyz)) * _ScreenView.xy; }

#ifdef VERTEX
void TransformVertex()
{
    vec2 pixels = position.xy * (Extent() + 1 + vec2(max(_Sides.x, _Sides.y), max(_Triangle.x, _Triangle.y))) + vec2(0, _Dimensions.w);
    SetWorldPosition(vec3(World[3].xy + pixels * _ScreenView.zw, World[3].z));
    surface.uv.xy = pixels;
}
#endif

#ifdef FRAGMENT
// Whether a pixel is inside an arrow that widens from its tip. fromTip is its distance from the tip: sideways, and towards the window.
bool IsInsideArrow(vec2 fromTip, float height)
{
    float halfWidth = ceil(fromTip.y / _Step) * _Step;
    return fromTip.y > 0 && fromTip.y < height + 1 && abs(fromTip.x) < halfWidth;
}

void main()
{
    vec2 pixel = floor(surface.uv.xy) + 0.5;
    vec2 halfSize = floor(Extent());
    float centreY = floor(_Dimensions.w + 0.5);
    bool inside = abs(pixel.x) < halfSize.x && abs(pixel.y - centreY) < halfSize.y;
    float fromTipX = pixel.x - floor(_Triangle.z + 0.5);
    if (_Triangle.x > 0.5) inside = inside || IsInsideArrow(vec2(fromTipX, pixel.y - centreY + halfSize.y + floor(_Triangle.x)), _Triangle.x);
    if (_Triangle.y > 0.5) inside = inside || IsInsideArrow(vec2(fromTipX, centreY + halfSize.y + floor(_Triangle.y) - pixel.y), _Triangle.y);
    float fromTipY = pixel.y - centreY - floor(_Sides.z + 0.5);
    if (_Sides.x > 0.5) inside = inside || IsInsideArrow(vec2(fromTipY, pixel.x + halfSize.x + floor(_Sides.x)), _Sides.x);
    if (_Sides.y > 0.5) inside = inside || IsInsideArrow(vec2(fromTipY, halfSize.x + floor(_Sides.y) - pixel.x), _Sides.y);
    if (!inside) discard;
    fragColour = _Plate * _Color;
    fragColour.a *= _Alpha;
}
#endif
