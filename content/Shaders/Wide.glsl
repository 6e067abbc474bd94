// Expands lines and points to their width. Each has four vertices; a line has two at each end.
out vec2 across;
flat out float soft;

void ExpandLine()
{
    float half_ = max(_Width * width * Resolution.z, 1) / 2 + 0.5;
    soft = 1 / half_;
    vec2 side = vec2(gl_VertexID & 1, gl_VertexID >> 1 & 1) * 2 - 1;
#ifdef POINTS
    across = side;
    gl_Position.xy += side * half_ * 2 / Resolution.xy * gl_Position.w;
#else
    vec4 own = gl_Position;
    position = otherCorner;
    TakeOtherEnd();
    TransformVertex();
    vec4 other = gl_Position;
    position = corner;
    TakeEnd();
    TransformVertex();
    // Points behind the camera have no position on screen, so the line is cut at the near plane.
    float near = own.z + own.w, nearOther = other.z + other.w;
    if (near < 0) own = mix(own, other, near / min(near - nearOther, -0.0001));
    if (nearOther < 0) other = mix(other, own, nearOther / min(nearOther - near, -0.0001));
    vec2 along = (other.xy / other.w - own.xy / own.w) * Resolution.xy * side.y;
    along = length(along) < 0.0001 ? vec2(1, 0) : normalize(along);
    across = vec2(0, side.x);
    // Slightly closer to the camera, so that edges are not hidden by their own faces.
    own.z += CameraPosition.w == 0 ? -0.0002 : Projection[3][2] * 0.0005;
    own.xy += vec2(-along.y, along.x) * side.x * half_ * 2 / Resolution.xy * own.w;
    gl_Position = max(near, nearOther) > 0 ? own : vec4(0, 0, 2, 1);
#endif
}
