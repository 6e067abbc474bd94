// The kitchen goes out thing by thing: what stands far from the cup first.
uniform float _ForestKitchenKnockout = 1;
uniform vec4 _Cup = vec4(-2.1, 0.8, 1.6, 1);
uniform float _Own = 0;        // goes by itself
uniform float _Gone = 0;

#ifdef FRAGMENT
float Presence()
{
    float order = clamp(length(World[3].xyz - _Cup.xyz) / 7, 0, 1);
    return mix(clamp((_ForestKitchenKnockout * 1.14 - order) / 0.14, 0, 1), 1, _Own) * (1 - _Gone);
}

// As a photograph goes: grain by grain.
float Dust() { return fract(sin(dot(floor(gl_FragCoord.xy), vec2(12.9898, 78.233))) * 43758.5453); }
#endif
