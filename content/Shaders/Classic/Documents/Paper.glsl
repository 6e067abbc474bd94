// Flat paper. Shapes that are drawn around their own middle may be some fine pixels larger than they are: the thickness of a stack, a shadow.
#include "Classic/Documents/Page"
uniform vec4 _Grow = vec4(0);        // to the left, down, to the right and up, in fine pixels
uniform vec4 _Fine = vec4(0);        // moves by so many

#ifdef VERTEX
void TransformVertex()
{
    vec2 place = Snapped((World * vec4(position, 1)).xy);
    vec2 larger = vec2(position.x < 0 ? -_Grow.x : _Grow.z, position.y < 0 ? -_Grow.y : _Grow.w) + _Fine.xy;
#ifdef LINES
    // As wide as the finest part of a letter, and in the middle of a pixel when that is one wide.
    width = _ZiruvodoPixel / (_Width * Resolution.z);
    larger = vec2(0.5);
#endif
    SetWorldPosition(vec3(place + larger * _ZiruvodoPixel * _ScreenView.zw, World[3].z));
}
#endif

#ifdef FRAGMENT
void main()
{
    float beyond = Beyond(surface.position.x);
    if (beyond > 0 || Coverage() < 0.5) discard;
    fragColour = surface.colour * _Color;
    fragColour.rgb *= _Albedo;
    fragColour.a *= _Alpha * _ZiruvodoAlpha * step(0.01, _Albedo);
    // The page above throws a shadow with a hard edge.
    if (abs(_Flip) > 0.5 && beyond > -5) fragColour.rgb *= 0.72;
}
#endif
