// The high bridge. It stands out against the fog while the boat is near, and disappears into it further away.
#include "Common"
uniform vec4 _Color = vec4(1);

#ifdef FRAGMENT
void main()
{
    vec3 lit = Lit(_Color.rgb * surface.colour.rgb, Normal());
    float faded = mix(0.25, 1.0, smoothstep(140.0, 260.0, length(CameraPosition.xyz - surface.position)));
    fragColour = vec4(mix(lit, ApplyFog(lit), faded) + Dither(), 1);
}
#endif
