// Everything in the store, under rows of lamps that run across it, seven metres apart and as far as one can see.
// The dark comes from the back: a row burns while 1 - z / 60 is more than the ramp's offset.
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _StorageRampOffset = -2;

#ifdef FRAGMENT
const float First = 3, Apart = 7, Height = 6.3;

float Burns(float z) { return step(_StorageRampOffset, 1 - z / 60) * step(First - 0.6, z); }

// What one row gives: straight down it is bright, to the sides there is a hood.
float Row(float z, vec3 place, vec3 normal)
{
    vec2 way = vec2(Height - place.y, z - place.z);
    float far = inversesqrt(max(dot(way, way), 0.2));
    way *= far;
    float hood = smoothstep(0.62, 0.99, way.x);
    return Burns(z) * (0.2 + 0.8 * hood) * (max(dot(normal.yz, way), 0) + 0.42 * abs(normal.x)) * min(far * 4.2, 1.1);
}

float Rows(vec3 place, vec3 normal)
{
    float z = First + floor((place.z - First) / Apart) * Apart;
    return Row(z, place, normal) + Row(z + Apart, place, normal) + Row(z - Apart, place, normal);
}

#ifndef OTHERWISE
const vec3 Shine = vec3(0.80, 0.98, 0.90);
void main()
{
    vec3 own = _Color.rgb * seen.colour.rgb * _Albedo, normal = Normal();
    float rows = Rows(seen.place, normal);
    float grey = dot(own, vec3(0.3, 0.5, 0.2));
    vec3 lit = own * Light(normal) + mix(own, vec3(grey), 0.2) * Shine * rows;
    picture = vec4(Faded(lit) + Grain(), 1);
}
#endif
#endif
