// Each vertex of a line contains both ends, so that TransformVertex() can also be called for the other one.
layout(location = 1) in vec3 otherCorner;
layout(location = 2) in vec4 ownColour;
layout(location = 3) in vec4 ownUv;
layout(location = 4) in vec4 ownUv2;
layout(location = 5) in vec3 ownNormal;
layout(location = 6) in vec3 otherNormal;
layout(location = 7) in vec4 otherColour;
layout(location = 8) in vec4 otherUv;
layout(location = 9) in vec4 otherUv2;
vec3 normal;
vec4 colour, uv, uv2;

void LoadThisEnd()
{
    normal = ownNormal;
    colour = ownColour;
    uv = ownUv;
    uv2 = ownUv2;
}

void LoadOtherEnd()
{
    normal = otherNormal;
    colour = otherColour;
    uv = otherUv;
    uv2 = otherUv2;
}
