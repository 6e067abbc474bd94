// Surfaces in the house, which is lit by fluorescent tubes on six floors. The tubes can be switched off. Outside, only light sources count.
// The office light covers the whole screen, so it is computed per vertex wherever the mesh has normals.
#include "Common"
#include "Bureau/Tubes"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;

vec3 Soft(vec3 own) { return mix(own, vec3(dot(own, vec3(0.3, 0.5, 0.2))), 0.2); }

vec3 InOffice(vec3 own, vec3 place, vec3 normal)
{
    return max(Soft(own) * (Ambient * (0.8 + 0.2 * normal.y) + Tubes(place, normal)), own * _Emit * mix(0.7, 1, Office(place)));
}

#ifdef VERTEX
void TransformVertex()
{
    SetWorldPosition((World * vec4(position, 1)).xyz);
    surface.colour.rgb *= _Color.rgb * _Albedo;
#ifdef FACES
    vec3 own = surface.colour.rgb;
    surface.colour.rgb = InOffice(own, surface.position, surface.normal);
#ifdef TILES
    for (int i = 0; i < LIGHTS; i++)
    {
        vec4 way = ToLight(i, surface.position), shine = Lights[i * 3 + 1];
        float far = max(length(way.xyz), 1e-6), near = clamp(1 - far, 0, 1);
        surface.colour.rgb += Soft(own) * shine.rgb * (near * near * (3 - 2 * near) * clamp(way.w / far + shine.w, 0, 1) * max(dot(surface.normal, way.xyz) / far, 0));
    }
#else
    surface.uv2.rgb = Soft(own);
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
    vec3 lit = surface.colour.rgb, soft = surface.uv2.rgb;
#else
    vec3 lit = InOffice(surface.colour.rgb, surface.position, normal), soft = Soft(surface.colour.rgb);
#endif
    fragColour = vec4(lit + soft * (Light(normal) - Ambient * (0.8 + 0.2 * normal.y)) + Dither(), 1);
#endif
}
#endif
