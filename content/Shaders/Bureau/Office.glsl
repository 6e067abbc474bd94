// Surfaces in and around the house, which is lit by fluorescent tubes on six floors. The tubes can be switched off.
// The office light covers the whole screen, so it is computed per vertex wherever the mesh has normals.
#include "Common"
#include "Bureau/Tubes"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;

vec3 Desaturate(vec3 baseColour) { return mix(baseColour, vec3(dot(baseColour, vec3(0.3, 0.5, 0.2))), 0.2); }

vec3 ApplyOfficeLight(vec3 baseColour, vec3 worldPosition, vec3 normal)
{
    return max(Desaturate(baseColour) * (Ambient * (0.8 + 0.2 * normal.y) + TubeLight(worldPosition, normal)), baseColour * _Emit * mix(0.7, 1, OfficeBrightness(worldPosition)));
}

#ifdef VERTEX
void TransformVertex()
{
    SetWorldPosition((World * vec4(position, 1)).xyz);
    surface.colour.rgb *= _Color.rgb * _Albedo;
#ifdef FACES
    vec3 baseColour = surface.colour.rgb;
    surface.colour.rgb = ApplyOfficeLight(baseColour, surface.position, surface.normal);
#ifdef TILES
    for (int i = 0; i < LIGHTS; i++)
    {
        vec4 toLight = ToLight(i, surface.position), lightColour = Lights[i * 3 + 1];
        float distanceToLight = max(length(toLight.xyz), 1e-6), near = clamp(1 - distanceToLight, 0, 1);
        surface.colour.rgb += Desaturate(baseColour) * lightColour.rgb * (near * near * (3 - 2 * near) * clamp(toLight.w / distanceToLight + lightColour.w, 0, 1) * max(dot(surface.normal, toLight.xyz) / distanceToLight, 0));
    }
#else
    surface.uv2.rgb = Desaturate(baseColour);
#endif
#endif
}
#endif

#ifdef FRAGMENT
void main()
{
#if defined(TILES) && defined(FACES)
    fragColour = vec4(surface.colour.rgb + Dither(), 1);
#else
    vec3 normal = Normal();
#ifdef FACES
    vec3 lit = surface.colour.rgb, desaturated = surface.uv2.rgb;
#else
    vec3 lit = ApplyOfficeLight(surface.colour.rgb, surface.position, normal), desaturated = Desaturate(surface.colour.rgb);
#endif
    fragColour = vec4(lit + desaturated * (Light(normal) - Ambient * (0.8 + 0.2 * normal.y)) + Dither(), 1);
#endif
}
#endif
