// Opens the hull on the camera's side.

uniform vec4 _TugboatPlayer = vec4(0);  // where the hull starts to open: normally at the player character
uniform float _TugboatPeel = 0;      // how far the hull has opened, 0 to 1
uniform float _TugboatPeelBias = 5;  // scales the size of the opening
const float CutawayDistance = 0.95;     // in metres to the side of the boat's centre line; further out, the hull is cut away

// How far this point is inside the opening, in metres. Negative outside.
float OpeningDepth(vec3 p)
{
    if (_TugboatPeel > 0.7) return 1.0;
    float ragged = 0.22 * sin(p.y * 5.3 + p.z * 2.1) + 0.13 * sin(p.y * 11 - p.z * 7);
    return sqrt(_TugboatPeel) * 3.6 * _TugboatPeelBias - 0.3 - abs(p.z - _TugboatPlayer.z) - 0.6 * abs(p.y - _TugboatPlayer.y) + ragged * min(_TugboatPeel * 20, 1);
}

// Whether the point is on the cabin's near side.
bool IsInCutawaySide(vec3 p) { return p.x * sign(CameraPosition.x) > CutawayDistance && p.y > -0.86 && p.y < 3.35 && p.z > -6.4 && p.z < 5.2; }
