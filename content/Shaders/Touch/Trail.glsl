// The line behind a finger. Each point fades from the time at which it was added, which is in uv.x.
#include "Touch/ScreenSpace"
uniform vec4 _Color = vec4(1);
uniform float _TrailTime = 0;

#ifdef FRAGMENT
void main()
{
    float age = (_TrailTime - surface.uv.x) / 0.4;
    fragColour = vec4(_Color.rgb, clamp(1 - age, 0, 1) * 0.5 * Coverage());
}
#endif
