// The objects of the kitchen disappear one after the other, those far from the cup first.

uniform float _ForestKitchenKnockout = 1;  // from 1, when all objects are there, to 0
uniform float _Own = 0;                    // 1: the object ignores the order, and only disappears with _Gone
uniform float _Gone = 0;                   // 0 to 1
uniform float _Early = 0;                  // positive values disappear earlier than other objects at the same distance

const vec3 Cup = vec3(-2.1, 0.8, 1.6);

float Presence()
{
    float order = clamp(length(World[3].xyz - Cup) / 7, 0, 1) + _Early;
    return mix(clamp((_ForestKitchenKnockout * 1.14 - order) / 0.14, 0, 1), 1, _Own) * (1 - _Gone);
}

#ifdef VERTEX
// Each object is drawn separately, so that its position is known. Objects that have disappeared are moved out of view.
void TransformVertex()
{
    SetWorldPosition((World * vec4(position, 1)).xyz);
    if (Presence() == 0) gl_Position = vec4(2, 2, 2, 1);
}
#endif

#ifdef FRAGMENT
// Objects dissolve in grains.
float GrainNoise() { return Random(floor(gl_FragCoord.xy)); }
#endif
