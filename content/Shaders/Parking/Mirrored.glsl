// Reflections in the water: mixed with the colour of the water, and swaying slightly.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform vec4 _Water = vec4(0.09, 0.1, 0.2, 1);
uniform float _Strength = 0.5;
uniform float _Sway = 0.035;
uniform float _Deep = 0;        // the higher, the sooner objects high above the water fade in it

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    worldPosition.x += _Sway * sin(worldPosition.y * 8 + Time.x * 2.3) * min(-worldPosition.y, 1);
    SetWorldPosition(worldPosition);
}
#endif
#ifdef FRAGMENT
void main()
{
    float strength = _Strength / (1 + _Deep * surface.position.y * surface.position.y);
#ifdef ROWS
    // Waves weaken the reflection in rows.
    strength *= 0.82 + 0.18 * sin(surface.position.y * 17 + surface.position.x * 0.7 + Time.x * 1.7);
#endif
    fragColour = vec4(mix(_Water.rgb, _Color.rgb * surface.colour.rgb, strength) + Dither(), 1);
}
#endif
