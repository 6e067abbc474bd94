// A fishing line, which leans, turns and trembles with the hook. The position of its node already includes the sway of the house.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _RestaurantHookSwayX = 0;  // how far the hook leans, in degrees
uniform float _RestaurantHookSwayY = 0;  // the same for the other axis
uniform float _RestaurantHookSpin = 0;   // rotation per metre of the line, in degrees
uniform float _RestaurantHookTime = 0;   // phase of the trembling, 0 to 2 pi
uniform float _RestaurantHookAmp = 0;    // amplitude of the trembling, in degrees

#ifdef VERTEX
void TransformVertex()
{
    float down = max(-position.y, 0), turn = radians(_RestaurantHookSpin) * down;
    vec3 p = position;
    p.xz = vec2(p.x * cos(turn) + p.z * sin(turn), p.z * cos(turn) - p.x * sin(turn));
    p.x += sin(_RestaurantHookTime + down * 5) * radians(_RestaurantHookAmp) * 0.16 * down - radians(_RestaurantHookSwayY) * 0.1 * down * down;
    p.z += radians(_RestaurantHookSwayX) * 0.1 * down * down;
    SetWorldPosition((World * vec4(p, 1)).xyz);
}
#endif
#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb, surface.colour.a * Coverage() * (1 - FogAmount())); }
#endif
