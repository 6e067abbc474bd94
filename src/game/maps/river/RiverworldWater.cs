namespace Clv;

/// <summary>Builds the water of a segment, which follows its bends. The texture coordinates contain the distance along the path, from 0 to 1, and from its centre, in metres.</summary>
public class RiverworldWater : VexelBehavior
{
    const int SectionCount = 32;

    /// <summary>In metres.</summary>
    public float width = 260;

    /// <summary>Builds the mesh on first use. A segment keeps its shape, wherever it is placed.</summary>
    public void BuildMesh(RiverworldSegment segment)
    {
        if (myRenderer.mesh != null) return;
        var mesh = new Mesh { Name = "Water" };
        var water = mesh.AddPart(Primitive.Quads);
        for (int i = 0; i <= SectionCount; i++)
        {
            float r = (float)i / SectionCount;
            var pathNode = segment.GetTransformAt(segment.location + r * segment.length);
            foreach (float sideOffset in (ReadOnlySpan<float>)[-width / 2, width / 2])
            {
                mesh.Positions.Add(node.PointToLocal(pathNode.Position + pathNode.Right * sideOffset));
                mesh.Normals.Add(Axis.Up);
                mesh.Uv.Add(new Vector4(r, sideOffset, 0, 0));
            }
            if (i > 0) water.Indices.AddRange([2 * i - 2, 2 * i, 2 * i + 1, 2 * i - 1]);
        }
        mesh.RecalculateBounds();
        myRenderer.mesh = mesh;
    }
}
