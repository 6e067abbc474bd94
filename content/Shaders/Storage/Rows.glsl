// Rows of lights across the store, seven metres apart.
// They go out from the back: a row is on while 1 - z / 60 is at least _StorageRampOffset.
#include "Common"
uniform float _StorageRampOffset = -2;

const float FirstRow = 3, RowSpacing = 7, LampHeight = 6.3;

float RowBrightness(float z) { return step(_StorageRampOffset, 1 - z / 60) * step(FirstRow - 0.6, z); }

// Light of one row. A hood makes it brightest straight below.
float RowLight(float z, vec3 worldPosition, vec3 normal)
{
    vec2 toLamp = vec2(LampHeight - worldPosition.y, z - worldPosition.z);
    float falloff = max(1 - abs(toLamp.y) / RowSpacing, 0), inverseDistance = inversesqrt(max(dot(toLamp, toLamp), 0.2));
    toLamp *= inverseDistance;
    float hood = smoothstep(0.62, 0.99, toLamp.x);
    return RowBrightness(z) * falloff * ((0.5 + 1.5 * hood) * max(dot(normal.yz, toLamp), 0) + 0.2 + 0.35 * abs(normal.x) + 0.7 * max(-normal.z, 0)) * min(inverseDistance * 4.6, 1.2);
}

float LampLight(vec3 worldPosition, vec3 normal)
{
    float z = FirstRow + floor((worldPosition.z - FirstRow) / RowSpacing) * RowSpacing;
    return RowLight(z, worldPosition, normal) + RowLight(z + RowSpacing, worldPosition, normal);
}

vec3 ApplyLampLight(vec3 baseColour, float lampLight) { return mix(baseColour, vec3(dot(baseColour, vec3(0.3, 0.5, 0.2))), 0.2) * vec3(0.80, 0.98, 0.90) * lampLight; }
