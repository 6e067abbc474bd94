// Endless rain: each drop is a short line that falls through a box in front of the camera, and enters it again on the opposite side.
// The material's offset is the average distance that the drops have fallen, in heights of the box.
#pragma blend alpha
#include "Common"
#include "Museum/Flash"
uniform vec4 _Color = vec4(0.66, 0.76, 1.0, 0.5);
uniform vec3 _Box = vec3(44, 17, 40);
uniform float _Away = 36;            // from the camera to the centre of the box, in metres
uniform float _Length = 1.1;         // of a drop, in metres
uniform float _Slant = 0.24;         // metres to the side for each metre down
uniform vec2 _Offset2 = vec2(0);

#ifdef VERTEX
void TransformVertex()
{
    vec3 ahead = normalize(vec3(CameraDirection.x, 0, CameraDirection.z)), right = vec3(ahead.z, 0, -ahead.x);
    vec3 middle = vec3(CameraPosition.x, World[3].y, CameraPosition.z) + ahead * _Away;
    vec3 drop = position;
    drop.y -= _Offset2.y * _Box.y * (0.85 + 0.3 * fract(position.x * 7.13));
    drop = (fract((drop - middle) / _Box) - 0.5) * _Box;
    // The vertex with an alpha of 0 is the upper end of the drop.
    float tail = colour.a < 0.5 ? _Length : 0.0;
    SetWorldPosition(middle + drop + (drop.y + tail) * _Slant * right + vec3(0, tail, 0));
}
#endif
#ifdef FRAGMENT
void main()
{
    float flash = FlashStrength(surface.position);
    fragColour = vec4(mix(_Color.rgb, vec3(0.2, 0.22, 0.3), flash), _Color.a * surface.colour.a * Coverage());
}
#endif
