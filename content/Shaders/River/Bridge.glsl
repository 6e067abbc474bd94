// The high bridge. It stands out against the fog while the boat is near, and fades away further off.
#pragma blend alpha
#pragma depth write
#include "Common"
uniform vec4 _Color = vec4(1);

#ifdef FRAGMENT
void main()
{
    vec3 lit = Lit(_Color.rgb * surface.colour.rgb, Normal());
    // Not into the colour of the fog: against the darker sky, the far end would look like the beam of a searchlight.
    float faded = FogAmount() * smoothstep(140.0, 260.0, length(CameraPosition.xyz - surface.position));
    if (faded == 1) discard;
    fragColour = vec4(mix(lit, ApplyFog(lit), 0.25) + Dither(), 1 - faded);
}
#endif
