// Black water that reflects the lit floors. They are computed from the position, so nothing is drawn twice.
#include "Common"
#include "Bureau/Tubes"
uniform vec4 _Color = vec4(0.006, 0.011, 0.024, 1);
uniform vec4 _Ripple = vec4(0.16, 0.24, 0.34, 1);
uniform float _Front = 0;      // z of the house's front

#ifdef FRAGMENT
// Returns the colour of the house's front at a position on it.
vec3 FacadeColour(vec2 point)
{
    float height = fract(point.y / 5) * 5, edge = fwidth(point.y) + 0.2;
    float wall = smoothstep(0.1, 0.1 + edge, height) * smoothstep(4.95, 4.95 - edge, height);
    float lit = smoothstep(15.7, 14.9, abs(point.x)) * smoothstep(0, 0.8, point.y) * smoothstep(30.2, 29.6, point.y) * mix(1, 0.2, smoothstep(2.2, 1.4, abs(point.x)));
    // The tubes are the brightest part.
    float tubes = smoothstep(0.35 + edge, 0, abs(height - 4.1)) * smoothstep(-0.2, 0.4, cos((point.x + 2.5) * 1.2566) + 0.5);
    return vec3(0.34, 0.46, 0.39) * lit * (wall * (0.35 + 0.12 * height) + tubes);
}

void main()
{
    vec3 viewDirection = normalize(surface.position - CameraPosition.xyz);
    vec2 p = surface.position.xz;
    float t = Time.x, calm = 1 - smoothstep(0.6, 2.4, fwidth(p.y) * 4.7);
    // Long, low waves shift the reflection sideways, and stretch it.
    float swell = sin(p.y * 2.1 + t * 0.7 + 0.6 * sin(p.x * 0.35 + t * 0.2)) + 0.6 * calm * sin(p.y * 4.7 - t * 0.9 + p.x * 0.3);
    vec3 reflected = vec3(viewDirection.x + 0.014 * swell, -viewDirection.y * (1 + 0.05 * swell), viewDirection.z);
    vec3 hit = surface.position + reflected * ((_Front - surface.position.z) / reflected.z);
    vec3 reflection = FacadeColour(hit.xy) * (0.8 + 0.26 * swell) * mix(0.08, 1, OfficeBrightness()) * exp(-max(hit.y, 0) * 0.05);
    float wave = p.y / 1.5 + 0.35 * sin(p.x * 0.6 + t * 0.3) + 0.2 * sin(p.x * 1.5 - t * 0.4), row = floor(wave), pixelSize = fwidth(wave);
    float segments = sin(p.x * 0.8 + row * 2.4 + t * 0.25) + sin(p.x * 0.31 - row * 5.1);
    float line = (1 - smoothstep(0.03, 0.03 + pixelSize, abs(fract(wave) - 0.5))) * smoothstep(1.1, 1.5, segments) * clamp(0.6 - pixelSize, 0, 1);
    vec3 lamps = Light(vec3(0, 1, 0));
    fragColour = vec4(ApplyFog(_Color.rgb * (1 + 4 * lamps) + reflection + _Ripple.rgb * line * (0.3 + lamps)) + Dither(), 1);
}
#endif
