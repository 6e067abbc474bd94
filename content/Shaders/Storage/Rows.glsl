// Rows of lights across the store, seven metres apart.
// They go out from the back: a row is on while 1 - z / 60 is more than the ramp's offset.
#include "Common"
uniform float _StorageRampOffset = -2;

const float First = 3, Apart = 7, Height = 6.3;

float Burns(float z) { return step(_StorageRampOffset, 1 - z / 60) * step(First - 0.6, z); }

// Light of one row. A hood makes it brightest straight below.
float Row(float z, vec3 place, vec3 normal)
{
    vec2 way = vec2(Height - place.y, z - place.z);
    float share = max(1 - abs(way.y) / Apart, 0), far = inversesqrt(max(dot(way, way), 0.2));
    way *= far;
    float hood = smoothstep(0.62, 0.99, way.x);
    return Burns(z) * share * ((0.5 + 1.5 * hood) * max(dot(normal.yz, way), 0) + 0.2 + 0.35 * abs(normal.x) + 0.7 * max(-normal.z, 0)) * min(far * 4.6, 1.2);
}

float Rows(vec3 place, vec3 normal)
{
    float z = First + floor((place.z - First) / Apart) * Apart;
    return Row(z, place, normal) + Row(z + Apart, place, normal);
}

vec3 Under(vec3 own, float rows) { return mix(own, vec3(dot(own, vec3(0.3, 0.5, 0.2))), 0.2) * vec3(0.80, 0.98, 0.90) * rows; }
