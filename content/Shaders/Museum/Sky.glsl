// A thunderstorm seen from inside of it: low clouds, and a flash that comes from one of eight sides.
#pragma depth test
#include "Stage"
uniform vec4 _Color = vec4(0.055, 0.065, 0.14, 1);     // overhead
uniform vec4 _Low = vec4(0.16, 0.19, 0.34, 1);         // where the sky ends
uniform float _To = 1;         // the side, from 1 to 8
uniform float _Blend = 0;      // how bright the flash is

#ifdef FRAGMENT
void main()
{
    vec3 ahead = normalize(seen.place - Eye.xyz);
    float side = atan(ahead.x, ahead.z), up = clamp(ahead.y * 3.2, 0, 1);
    float cloud = sin(side * 5 + up * 9 + Time.x * 0.05 + 1.4 * sin(side * 3 - up * 13)) * 0.5 + 0.5;
    vec3 dark = mix(_Low.rgb, _Color.rgb, up) * (0.82 + 0.3 * cloud * up);
    float near = 0.5 + 0.5 * cos(side - (_To - 1) * 0.7854);
    vec3 bright = mix(vec3(0.96, 0.97, 1), vec3(0.62, 0.68, 0.86), cloud * up * (1.2 - near));
    // Below the sky there is nothing.
    dark *= smoothstep(-0.16, -0.05, ahead.y);
    picture = vec4(mix(dark, bright, _Blend * (0.55 + 0.45 * near)) + Grain(), 1);
}
#endif
