// Expands lines and points to their width. Each has four vertices; a line has two at each end.
out vec2 across;
flat out float edgeSoftness;

void ExpandLine()
{
    float halfWidth = max(_Width * width * Resolution.z, 1) / 2 + 0.5;
    edgeSoftness = 1 / halfWidth;
    vec2 side = vec2(gl_VertexID & 1, gl_VertexID >> 1 & 1) * 2 - 1;
#ifdef POINTS
    across = side;
    gl_Position.xy += side * halfWidth * 2 / Resolution.xy * gl_Position.w;
#else
    vec4 thisEnd = gl_Position;
    position = otherCorner;
    LoadOtherEnd();
    TransformVertex();
    vec4 otherEnd = gl_Position;
    position = corner;
    LoadThisEnd();
    TransformVertex();
    // Points behind the camera have no position on screen, so the line is cut at the near plane.
    float near = thisEnd.z + thisEnd.w, nearOther = otherEnd.z + otherEnd.w;
    if (near < 0) thisEnd = mix(thisEnd, otherEnd, near / min(near - nearOther, -0.0001));
    if (nearOther < 0) otherEnd = mix(otherEnd, thisEnd, nearOther / min(nearOther - near, -0.0001));
    vec2 along = (otherEnd.xy / otherEnd.w - thisEnd.xy / thisEnd.w) * Resolution.xy * side.y;
    along = length(along) < 0.0001 ? vec2(1, 0) : normalize(along);
    across = vec2(0, side.x);
    // Slightly closer to the camera, so that edges are not hidden by their own faces.
    thisEnd.z += CameraPosition.w == 0 ? -0.0002 : Projection[3][2] * 0.0005;
    thisEnd.xy += vec2(-along.y, along.x) * side.x * halfWidth * 2 / Resolution.xy * thisEnd.w;
    gl_Position = max(near, nearOther) > 0 ? thisEnd : vec4(0, 0, 2, 1);
#endif
}
