// A dark plate with hard edges, and a small triangle that points at whom it belongs to. All by whole pixels of the picture.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform vec4 _Plate = vec4(0.0275, 0.0314, 0.0549, 0.9);
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;
uniform vec4 _Extent = vec4(0);      // half its size in pixels; 0 leaves it to the node's scale
uniform vec4 _Triangle = vec4(0);    // heights of the one below and of the one above, and how far they are off the middle
uniform vec4 _Sides = vec4(0);       // the same to the left and to the right, and how far up they are
uniform vec4 _Dimensions = vec4(0);  // the last one: from the node up to the middle
uniform float _Step = 1;             // steps of the triangle, as large as the pixels of its letters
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
// How far the middle of a pixel is inside of a triangle that widens upwards from its tip.
bool Points(vec2 from, float height)
{
    float wide = ceil(from.y / _Step) * _Step;
    return from.y > 0 && from.y < height + 1 && abs(from.x) < wide;
}

void main()
{
    vec2 at = floor(surface.uv.xy) + 0.5;
    vec2 half_ = floor(Extent());
    float middle = floor(_Dimensions.w + 0.5);
    bool inside = abs(at.x) < half_.x && abs(at.y - middle) < half_.y;
    float aside = at.x - floor(_Triangle.z + 0.5);
    if (_Triangle.x > 0.5) inside = inside || Points(vec2(aside, at.y - middle + half_.y + floor(_Triangle.x)), _Triangle.x);
    if (_Triangle.y > 0.5) inside = inside || Points(vec2(aside, middle + half_.y + floor(_Triangle.y) - at.y), _Triangle.y);
    float up = at.y - middle - floor(_Sides.z + 0.5);
    if (_Sides.x > 0.5) inside = inside || Points(vec2(up, at.x + half_.x + floor(_Sides.x)), _Sides.x);
    if (_Sides.y > 0.5) inside = inside || Points(vec2(up, half_.x + floor(_Sides.y) - at.x), _Sides.y);
    if (!inside) discard;
    fragColour = _Plate * _Color;
    fragColour.a *= _Alpha;
}
#endif
