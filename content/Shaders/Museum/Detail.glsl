// Small objects in the storm. They dissolve between 50 and 60 metres from the camera, where their outlines end, too.
#include "Common"
#include "Museum/Flash"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0.3;

#ifdef FRAGMENT
void main()
{
    float far = smoothstep(50, 60, length(CameraPosition.xyz - surface.position));
    if (far > InterleavedGradientNoise()) discard;
    vec3 normal = Normal(), baseColour = _Color.rgb * surface.colour.rgb * _Albedo * (_Emit + 0.16 * normal.y);
    fragColour = vec4(mix(ApplyFog(baseColour), FlashColour(normal), FlashStrength(surface.position)) + Dither(), 1);
}
#endif
