// Gives lines and points a width on screen: "_Width", in units of 1080 to the height.
#ifdef LINES
layout(lines) in;
#else
layout(points) in;
#endif
layout(triangle_strip, max_vertices = 4) out;
uniform float _Width = 1.8;
in Seen SEEN corner[];
out Seen SEEN seen;
out vec2 across;
flat out float soft;

void Put(int i, vec4 at, vec2 pixels, vec2 side)
{
    seen.place = corner[i].place;
    seen.normal = corner[i].normal;
    seen.colour = corner[i].colour;
    seen.uv = corner[i].uv;
    seen.uv2 = corner[i].uv2;
    across = side;
    gl_Position = at + vec4(pixels * 2 / Pixels.xy * at.w, 0, 0);
    EmitVertex();
}

#ifdef LINES
void main()
{
    vec4 a = gl_in[0].gl_Position, b = gl_in[1].gl_Position;
    // What lies behind the eye has no place on screen: cut the line at the near plane.
    float nearA = a.z + a.w, nearB = b.z + b.w;
    if (nearA <= 0 && nearB <= 0) return;
    if (nearA < 0) a = mix(a, b, nearA / (nearA - nearB));
    if (nearB < 0) b = mix(b, a, nearB / (nearB - nearA));
    vec2 along = (b.xy / b.w - a.xy / a.w) * Pixels.xy;
    along = length(along) < 0.0001 ? vec2(1, 0) : normalize(along);
    float half_ = max(_Width * Pixels.z, 1) / 2 + 0.5;
    soft = 1 / half_;
    vec2 side = vec2(-along.y, along.x) * half_;
    // A little nearer, so that edges are not buried in their own faces.
    float nearer = Eye.w == 0 ? -0.0002 : Projection[3][2] * 0.0005;
    a.z += nearer;
    b.z += nearer;
    Put(0, a, -side, vec2(0, -1));
    Put(0, a, side, vec2(0, 1));
    Put(1, b, -side, vec2(0, -1));
    Put(1, b, side, vec2(0, 1));
    EndPrimitive();
}
#endif

#ifdef POINTS
void main()
{
    vec4 a = gl_in[0].gl_Position;
    float half_ = max(_Width * Pixels.z, 1) / 2 + 0.5;
    soft = 1 / half_;
    Put(0, a, vec2(-half_, -half_), vec2(-1, -1));
    Put(0, a, vec2(half_, -half_), vec2(1, -1));
    Put(0, a, vec2(-half_, half_), vec2(-1, 1));
    Put(0, a, vec2(half_, half_), vec2(1, 1));
    EndPrimitive();
}
#endif
