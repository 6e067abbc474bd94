// The table in the light of a lamp, which fades in a dither pattern instead of a gradient.
#include "Classic/Documents/Page"
uniform vec4 _Dark = vec4(0.035, 0.032, 0.055, 1);
uniform vec4 _Lit = vec4(0.2, 0.14, 0.17, 1);

#ifdef VERTEX
void TransformVertex() { SetWorldPosition(vec3(position.xy + 0.5, World[3].z)); }
#endif

#ifdef FRAGMENT
// Threshold of a pixel in a 4 x 4 dither pattern, 0 to 1.
float DitherThreshold(ivec2 cell)
{
    ivec2 a = cell & 1, b = (cell >> 1) & 1;
    return (4 * ((a.x ^ a.y) * 2 + a.y) + (b.x ^ b.y) * 2 + b.y + 0.5) / 16;
}

void main()
{
    float dotSize = max(_ZiruvodoPixel, 2);
    vec2 cell = floor(surface.position.xy * _ScreenView.xy / dotSize);
    vec2 fromLamp = (cell * dotSize - _ScreenView.xy * vec2(0.5, 0.56)) / _ScreenView.y;
    float light = clamp(1.12 - length(fromLamp * vec2(0.8, 1.1)) * 1.25, 0, 1);
    // Boards, with dark gaps between them.
    float board = floor(cell.y * dotSize / _ScreenView.y * 5 + 0.35);
    float joint = fract(cell.y * dotSize / _ScreenView.y * 5 + 0.35) * _ScreenView.y / 5 / dotSize;
    light -= 0.05 * mod(board, 2);
    float steps = light * 4;
    steps = (floor(steps) + (fract(steps) > DitherThreshold(ivec2(cell)) ? 1 : 0)) / 4;
    fragColour = joint < 1 ? _Dark * 0.6 : mix(_Dark, _Lit, steps);
    fragColour.a = _ZiruvodoAlpha;
}
#endif
