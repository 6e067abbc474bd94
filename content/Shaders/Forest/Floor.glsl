// Floorboards, and the forest floor that replaces them.
#include "Common"
uniform float _ForestKitchenDissolve = 0;  // 0 shows the kitchen, 1 the forest
uniform vec4 _Ground = vec4(0.085, 0.12, 0.1, 1);

#ifdef FRAGMENT
void main()
{
    vec3 boards = surface.colour.rgb * (0.9 + 0.1 * step(0.04, fract(surface.position.z * 2.6)));
    float moss = smoothstep(0.25, 0.9, _ForestKitchenDissolve + 0.12 * sin(surface.position.x * 3 + 2 * sin(surface.position.z * 2)));
    fragColour = vec4(ApplyFog(Lit(mix(boards, _Ground.rgb * 2.4, moss), Normal())) + Dither(), 1);
}
#endif
