// The kitchen goes out thing by thing: what stands far from the cup first.
uniform float _ForestKitchenKnockout = 1;
uniform float _Own = 0;        // goes by itself
uniform float _Gone = 0;
uniform float _Early = 0;      // before what stands as near

const vec3 Cup = vec3(-2.1, 0.8, 1.6);

float Presence()
{
    float order = clamp(length(World[3].xyz - Cup) / 7, 0, 1) + _Early;
    return mix(clamp((_ForestKitchenKnockout * 1.14 - order) / 0.14, 0, 1), 1, _Own) * (1 - _Gone);
}

#ifdef VERTEX
// Each thing is drawn by itself, so that it knows where it stands. What is gone costs nothing.
void TransformVertex()
{
    SetWorldPosition((World * vec4(position, 1)).xyz);
    if (Presence() == 0) gl_Position = vec4(2, 2, 2, 1);
}
#endif

#ifdef FRAGMENT
// As a photograph goes: grain by grain.
float Dust() { return Random(floor(gl_FragCoord.xy)); }
#endif
