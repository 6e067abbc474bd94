// The beat of Rozoze's wings: the shoulder leads, the tip follows. In the mesh the wings are spread out flat, and start at _Root.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _WingTime = 0;      // phase of the beat, in radians
uniform float _Beat = 0.4;        // scales the amplitude
uniform float _Root = 0.8;        // metres from the middle
uniform float _Span = 13;
uniform float _Fold = 0;          // 1 folds the wings over her back

#ifdef VERTEX
void TransformVertex()
{
    float along = max(abs(position.x) - _Root, 0), far = along / _Span;
    float lift = 0.1 + _Beat * (sin(_WingTime) * (0.6 + 0.3 * far) + 0.5 * far * sin(_WingTime - 1.6 * far));
    // On the way up the wing is drawn in a little.
    along *= 1 - 0.1 * far * max(cos(_WingTime), 0);
    vec3 bent = vec3(sign(position.x) * (min(abs(position.x), _Root) + along * cos(lift)), position.y + along * sin(lift), position.z - far * far * 0.8 * cos(_WingTime));
    float behind = 2.9 - position.z;
    vec3 folded = vec3(sign(position.x) * max(2.0 - 0.4 * behind, 0), 0.2 + 0.27 * behind + 0.3 * position.y - 0.6 * far, 1.9 - 0.12 * behind - 6.6 * far);
    SetWorldPosition((World * vec4(mix(bent, folded, _Fold), 1)).xyz);
}
#endif
