// Bones that glow a little. Light runs along them while they are still, and leaves a trail when they move. A degaussing pulse makes them flare, and shifts them sideways in slices.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform vec4 _Flare = vec4(0.55, 0.95, 1.0, 1);
uniform float _SkeletonGlitch = 0;  // remaining effect of the degaussing pulse, 0 to 1
uniform float _SkeletonGauss = 1;   // how much the bones glow, 0 to 1
uniform float _TrailBoost = 0;      // strength of the running light
uniform float _MeshTime = 0;        // in seconds

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    float slice = floor(worldPosition.y * 11) + floor(Time.x * 14) * 7;
    worldPosition.x += (Random(vec2(slice, 0)) - 0.5) * 0.5 * _SkeletonGlitch * _SkeletonGlitch;
    SetWorldPosition(worldPosition);
}
#endif
#ifdef FRAGMENT
// Light that runs upwards, once in three seconds.
float RunningLight() { return pow(max(0.5 + 0.5 * sin(surface.position.y * 3 - _MeshTime * 2.1), 0), 6); }

#ifndef TRAIL
void main()
{
    vec3 baseColour = _Color.rgb * surface.colour.rgb * _Albedo;
    vec3 lit = max(Lit(baseColour, Normal()), baseColour * (0.2 + 0.25 * min(_SkeletonGauss, 1)));
    fragColour = vec4(ApplyFog(lit) + _Flare.rgb * (_SkeletonGlitch * 0.9 + baseColour * _TrailBoost * (0.04 + 0.3 * RunningLight())) + Dither(), 1);
}
#endif
#endif
