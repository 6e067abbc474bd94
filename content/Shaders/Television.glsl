// A picture on glass, drawn line by line.
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Lines = 1400;       // a metre

#ifdef FRAGMENT
void main()
{
    float scan = 0.9 + 0.1 * sin(seen.place.y * _Lines);
    float roll = 0.06 * smoothstep(0.9, 1.0, sin(seen.place.y * 9 - Time.x * 1.7));
    picture = vec4(_Color.rgb * seen.colour.rgb * max(_Albedo, 0) * scan + roll + Grain(), 1);
}
#endif
