// The die on the table, which the player can turn. It has few tones, and each side has a single one.
#pragma blend alpha
#pragma depth write
#pragma edges hard
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _ZiruvodoAlpha = 1;
uniform float _ZiruvodoPixel = 1;
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

#ifdef VERTEX
void TransformVertex()
{
#ifdef LINES
    width = _ZiruvodoPixel / (_Width * Resolution.z);
    // Edges lie slightly in front of the sides.
    SetWorldPosition((World * vec4(position, 1)).xyz - vec3(0, 0, 0.004));
#else
    SetWorldPosition((World * vec4(position, 1)).xyz);
#endif
}
#endif

#ifdef FRAGMENT
void main()
{
    if (Coverage() < 0.5) discard;
    fragColour = surface.colour * _Color;
#ifdef FACES
    // The screen's aspect ratio has distorted the model, which must not affect the light.
    vec3 aspect = vec3(_ScreenView.x * _ScreenView.w, 1, 1), normal = normalize(cross(dFdx(surface.position * aspect), dFdy(surface.position * aspect)));
    normal *= -sign(normal.z);
    float light = dot(normal, normalize(vec3(-0.45, 0.6, -0.66)));
    fragColour.rgb *= 0.42 + 0.24 * floor(clamp(light, 0, 0.99) * 4);
#endif
    fragColour.a *= _ZiruvodoAlpha;
}
#endif
