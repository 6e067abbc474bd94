// Lines or squares on paper, as far apart as the lines of text.
#include "Classic/Documents/Page"
uniform vec4 _Glyph = vec4(7, 13, 0, 0);  // width and height of a glyph, in pixels
uniform float _Squares = 0;               // 1 for squares, 0 for lines

#ifdef VERTEX
void TransformVertex()
{
    vec2 screenPosition = SnapToPixel((World * vec4(position, 1)).xy), corner = SnapToPixel((World * vec4(-abs(position.x), abs(position.y), 0, 1)).xy);
    SetWorldPosition(vec3(screenPosition, World[3].z));
    surface.uv.xy = (screenPosition - corner) * _ScreenView.xy * vec2(1, -1);
}
#endif

#ifdef FRAGMENT
void main()
{
    vec2 pixel = floor(surface.uv.xy), pitch = _Squares > 0 ? _Glyph.yy : _Glyph.xy;
    float line = mod(pixel.y - floor(pitch.y * 0.88), pitch.y), column = mod(pixel.x, pitch.y);
    bool drawn = line < _ZiruvodoPixel && pixel.y > pitch.y || _Squares > 0 && column < _ZiruvodoPixel;
    if (!drawn || DistanceFromPageEdge(surface.position.x) > 0) discard;
    fragColour = surface.colour * _Color;
    fragColour.a *= _ZiruvodoAlpha;
}
#endif
