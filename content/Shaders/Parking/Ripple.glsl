// Rings on the water. The mesh has a radius of one metre and grows with _RippleOffset.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(0.75, 0.82, 1.0, 1);
uniform float _RippleAmplitude = 1;  // strength of the ring, 0 to 1
uniform float _RippleOffset = 0;     // how far the ring has spread
uniform float _RippleFade = 1.6;     // the higher, the larger the ring gets before it has faded

#ifdef VERTEX
void TransformVertex()
{
    float inner = length(position.xz);
    float reach = 1.1 + 1.3 * _RippleFade, radius = max(_RippleOffset - 0.5 * (1 - inner), 0) * 1.1;
    SetWorldPosition((World * vec4(position / inner * radius, 1)).xyz);
    surface.colour.a *= clamp(1 - radius / reach, 0, 1) * (0.35 + 0.65 * _RippleAmplitude);
}
#endif
#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb, _Color.a * surface.colour.a * Coverage()); }
#endif
