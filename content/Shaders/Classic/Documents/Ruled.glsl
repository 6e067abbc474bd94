// Lines to write on, or squares: as far from each other as typed ones.
#include "Classic/Documents/Page"
uniform vec4 _Glyph = vec4(7, 13, 0, 0);
uniform float _Squares = 0;

#ifdef VERTEX
void Place()
{
    vec2 place = Snapped((World * vec4(position, 1)).xy), corner = Snapped((World * vec4(-abs(position.x), abs(position.y), 0, 1)).xy);
    Show(vec3(place, World[3].z));
    seen.uv.xy = (place - corner) * _ScreenView.xy * vec2(1, -1);
}
#endif

#ifdef FRAGMENT
void main()
{
    vec2 at = floor(seen.uv.xy), pitch = _Squares > 0 ? _Glyph.yy : _Glyph.xy;
    float line = mod(at.y - floor(pitch.y * 0.88), pitch.y), column = mod(at.x, pitch.y);
    bool drawn = line < _ZiruvodoPixel && at.y > pitch.y || _Squares > 0 && column < _ZiruvodoPixel;
    if (!drawn || Beyond(seen.place.x) > 0) discard;
    picture = seen.colour * _Color;
    picture.a *= _ZiruvodoAlpha;
}
#endif
