// A wall between the kitchen and the forest. When it dissolves, trunks remain.
#include "Common"
uniform float _ForestKitchenDissolve = 0;  // 0 shows the kitchen, 1 the forest
uniform float _ForestKitchenHypnosis = 0;  // strength of the swaying, 0 to 1
uniform vec4 _Trunk = vec4(0.045, 0.065, 0.055, 1);
uniform vec4 _Light = vec4(0.62, 0.78, 0.66, 1);
uniform float _Seed = 0;

#ifdef FRAGMENT
float Random(float n) { return Hash(n * 12.9898 + _Seed); }

// Returns 1 in the middle of a trunk, and less further away. Trunks are about a metre and a half apart.
float TrunkShape(vec2 point)
{
    float x = point.x * 0.62 + 0.012 * sin(point.y * 0.45 + point.x * 0.4) + 0.004 * sin(point.y * 4);
    float cell = floor(x), middle = 0.3 + 0.4 * Random(cell), halfWidth = 0.13 + 0.09 * Random(cell + 40);
    // No trunks in front of the window.
    float window = smoothstep(1.9, 1.4, abs(point.x + 2.3)) * 1.8;
    return 1 - window - abs(x - cell - middle) / (halfWidth * (1 + 0.55 * exp(-point.y * 3.2)) * 3.4);
}

void main()
{
    float dissolved = _ForestKitchenDissolve;
    float trunkShape = TrunkShape(surface.position.xy + vec2(0.03 * _ForestKitchenHypnosis * sin(surface.position.y * 2 + Time.x * 0.7), 0));
    // The paint disappears first, and the gaps open from their middle.
    float edge = trunkShape - mix(-3.0, 0.7, smoothstep(0.1, 1.0, dissolved));
    if (edge < 0) discard;
    float bark = smoothstep(0.15, 0.75, dissolved);
    vec3 baseColour = surface.colour.rgb;
    if (bark > 0) baseColour = mix(baseColour, _Trunk.rgb * (2.6 + Random(floor(surface.position.x * 23 + 2 * sin(surface.position.y)))), bark);
    vec3 lit = Lit(baseColour, Normal());
    float rim = (1 - smoothstep(0.0, 0.12, edge)) * smoothstep(0.02, 0.2, dissolved) * (1 - 0.65 * dissolved);
    fragColour = vec4(mix(lit, _Light.rgb, rim * 0.7) + Dither(), 1);
}
#endif
