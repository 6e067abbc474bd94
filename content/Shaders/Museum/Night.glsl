// The street of the lower floor at night. An unlit house gets some light from the sky on its roof, and from the middle of the hall on its sides.
// Houses across the hall fade into the haze.

const vec3 Haze = vec3(0.045, 0.07, 0.15);

// 0 for houses on this side of the hall; 1 for those on the other.
float FarSideAmount(vec3 worldPosition) { return smoothstep(47, 66, length(CameraPosition.xyz - worldPosition)); }

#ifdef FRAGMENT
vec3 ApplyNight(vec3 lit, vec3 baseColour, vec3 normal, float dark)
{
    float inwards = 0.5 - 0.5 * dot(normal.xz, normalize(surface.position.xz));
    vec3 sky = (vec3(0.2) + baseColour) * (0.15 + 0.85 * max(normal.y, 0) + 0.6 * inwards) * vec3(0.07, 0.1, 0.2);
    return mix(lit + sky * dark, Haze, FarSideAmount(surface.position) * 0.8 * dark);
}
#endif
