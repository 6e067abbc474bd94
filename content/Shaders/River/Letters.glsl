// Letters painted on signs and hulls: a lamp finds them, and the mist takes them.
#define LOOKS
#include "Text"

#ifdef FRAGMENT
void main()
{
    vec3 light = Light(normalize(Eye.xyz - seen.place));
    picture = seen.colour * _Color;
    picture.rgb = Faded(picture.rgb * min(light + 0.4, vec3(1)));
    picture.a *= _Alpha * Letter(seen.uv.xy, 0) * (1 - Distance());
}
#endif
