// Sways, twists and bends the house. RestaurantSway.TransformAt does the same to single points.
// Lighting uses the positions at rest, so that the light moves with the house.

uniform float _RestaurantSwayShift = 0;    // sideways displacement of the top, in metres
uniform float _RestaurantSwayOffset = 0;   // the sway starts at a height of minus this, in metres
uniform float _RestaurantSwayHeight = 16;  // metres from there to the full sway
uniform float _RestaurantSwayTwist = 0;    // rotation of the top, in radians
uniform float _RestaurantSwayBend = 0;     // moves the house sideways by 5 metres per unit, and leans it
uniform float _RestaurantSwayBendFix = 0;  // lean of the top per unit of the bend, in radians

#ifdef VERTEX
vec3 ApplySway(vec3 p)
{
    float heightFraction = clamp((abs(p.y) + _RestaurantSwayOffset) / _RestaurantSwayHeight, 0, 1);
    float twist = _RestaurantSwayTwist * heightFraction, s = sin(twist), c = cos(twist);
    p = vec3(p.x * c + p.z * s - heightFraction * _RestaurantSwayShift, p.y, p.z * c - p.x * s);
    float bend = -_RestaurantSwayBendFix * (p.y < 0 ? -1 : 1) * heightFraction * _RestaurantSwayBend;
    s = sin(bend);
    c = cos(bend);
    return vec3(p.x * c - p.y * s + 5 * _RestaurantSwayBend, p.x * s + p.y * c, p.z);
}

void SetSwayedPosition(vec3 worldPosition)
{
    SetWorldPosition(worldPosition);
    gl_Position = Projection * (View * vec4(ApplySway(worldPosition), 1));
}

#ifndef HANGS
void TransformVertex() { SetSwayedPosition((World * vec4(position, 1)).xyz); }
#endif
#endif
