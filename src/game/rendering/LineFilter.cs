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
        var mesh = new Mesh { Name = source.Name };
        mesh.Positions.AddRange(source.Positions);
        mesh.Uv.AddRange(lineData.Uv);
        mesh.Uv2.AddRange(lineData.Uv2);
        mesh.Normals.AddRange(lineData.Normals);
        mesh.Colours.AddRange(lineData.Colours);
        mesh.AddPart(Primitive.Lines, lineData.Parts[0].Indices);
        mesh.MarkChanged();
        myRenderer.mesh = mesh;
    }
}
