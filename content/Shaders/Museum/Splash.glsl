// Rings where drops land. Seen from the side, each is a short line that gets longer and fades out; then it starts again at another position.
#pragma blend alpha
#include "Common"
#include "Museum/Flash"
uniform vec4 _Color = vec4(0.76, 0.84, 1.0, 0.8);
uniform float _Radius = 27.2;        // of the floor, in metres
uniform float _Widest = 0.3;        // about half the largest width of a ring, in metres
uniform float _Pace = 1.5;           // rings per second, for each line

#ifdef VERTEX
void TransformVertex()
{
    float time = Time.x * _Pace + fract(position.x * 3.7 + position.z * 1.3), cycle = floor(time), age = min((time - cycle) * 1.6, 1);
    vec2 shift = fract(vec2(position.x * 0.37 + cycle * 0.618, position.z * 0.29 + cycle * 0.382)) * 2 - 1;
    vec2 spot = shift * _Radius;
    vec3 right = vec3(CameraDirection.z, 0, -CameraDirection.x) / max(length(CameraDirection.xz), 0.01);
    SetWorldPosition((World * vec4(spot.x, 0.03, spot.y, 1)).xyz + right * (colour.a < 0.5 ? -_Widest : _Widest) * (0.15 + age));
    surface.colour.a = length(spot) < _Radius && length(spot) > 3.3 ? 1 - age : 0.0;
}
#endif
#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * (1 - FlashStrength(surface.position)), _Color.a * surface.colour.a * Coverage() * (1 - FogAmount())); }
#endif
