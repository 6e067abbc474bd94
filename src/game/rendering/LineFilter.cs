namespace Clv;

/// <summary>Draws its node's mesh as lines.</summary>
public class LineFilter : VexelBehavior
{
    /// <summary>Provides colours, texture coordinates, normals and line indices for the vertices of the mesh.</summary>
    public Mesh lineData;

    protected override void Create() => Apply();

    public void Apply()
    {
        if (myRenderer?.mesh is not { } source || lineData == null) return;
        var mesh = new Mesh { name = source.name };
        mesh.positions.AddRange(source.positions);
        mesh.uv.AddRange(lineData.uv);
        mesh.uv2.AddRange(lineData.uv2);
        mesh.normals.AddRange(lineData.normals);
        mesh.colours.AddRange(lineData.colours);
        mesh.AddPart(Primitive.Lines, lineData.parts[0].indices);
        mesh.MarkChanged();
        myRenderer.mesh = mesh;
    }
}
