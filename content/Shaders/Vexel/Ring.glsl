// Bends what stands along the ring road to where the road runs now: the same curve that the truck follows.
uniform float _Sections = 16;
uniform float _SectionIndex = 0;
uniform float _TunnelRadius = 1;
uniform float _CircleRadius = 10;
uniform vec4 _SamplesU = vec4(0.5);     // outwards, up, and wide: the samples around this section
uniform vec4 _SamplesV = vec4(0);
uniform vec4 _SamplesW = vec4(0.5);
uniform float _Narrow = 0.75;
uniform float _Wide = 1.6;
uniform vec4 _UnderworldTruckPositionDelayed = vec4(0, 0, 0, 1);
uniform float _UnderworldAlbedo = 1;

#ifdef VERTEX
float Cubic(vec4 s, float f)
{
    float p = s.w - s.z - s.x + s.y;
    return ((p * f + s.x - s.y - p) * f + s.z - s.x) * f + s.y;
}

float Width(float along) { return mix(_Narrow, _Wide, Cubic(_SamplesW, along)); }

vec2 Outwards(float along)
{
    float turn = (_SectionIndex + along) * 6.2831853 / _Sections;
    return vec2(cos(turn), sin(turn));
}

// A place so far into this section, and so far out from the road and above it.
vec3 Beside(float along, vec2 side)
{
    vec2 out_ = Outwards(along) * (_CircleRadius + (2 * Cubic(_SamplesU, along) - 1) * 2 + side.x);
    return vec3(out_.x, Cubic(_SamplesV, along) - _TunnelRadius + side.y, out_.y);
}

// What stands straight in the scene file: x along the road, z outwards. A wall grows with the tunnel; all else keeps its size, and its distance from the wall.
void PlaceStraight(bool wall)
{
    float along = 0.5 - position.x / _CircleRadius * _Sections / 6.2831853, wide = Width(along);
    Show(Beside(along, wall ? position.zy * wide : vec2(position.z + clamp(position.z / 0.6, -1, 1) * (wide - 1) * 0.7, position.y)));
    vec3 up = vec3(0, 1, 0);
#ifdef FACES
    up = normal;
#endif
    vec2 out_ = Outwards(along);
    seen.uv2 = vec4(out_.y * up.x + out_.x * up.z, up.y, out_.y * up.z - out_.x * up.x, 0);
}
#endif

#ifdef FRAGMENT
// The tunnel is open towards us: one never sees the back of a wall.
float Open(vec3 inwards) { return smoothstep(-0.2, 0.1, dot(inwards, normalize(Eye.xyz - seen.place))); }

// Where the truck was a moment ago, the rock still glows.
vec3 Trail()
{
    vec3 back = seen.place - _UnderworldTruckPositionDelayed.xyz;
    return vec3(0.10, 0.13, 0.5) * exp(-dot(back, back) / 30);
}
#endif
