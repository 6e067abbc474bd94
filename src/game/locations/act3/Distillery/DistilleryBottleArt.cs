namespace Clv;

/// <summary>Draws a whole row of bottles as one mesh. The renderer's original mesh is the shape of a single bottle.</summary>
public class DistilleryBottleArt : VexelBehavior
{
    Vector3[] bottleVertices;
    Mesh rowMesh;
    Material glass;

    protected override void Create() => ReadBottleMesh();

    void ReadBottleMesh()
    {
        if (rowMesh != null) return;
        bottleVertices = [.. myRenderer.mesh.Positions];
        glass = myRenderer.material;
    }

    public void UpdateMesh(Node[] bottles)
    {
        ReadBottleMesh();
        if (rowMesh == null) CreateRowMesh(bottles.Length);
        int vertexIndex = 0;
        foreach (var bottle in bottles)
        {
            var (position, rotation) = (bottle.LocalPosition, bottle.LocalRotation);
            foreach (var point in bottleVertices) rowMesh.Positions[vertexIndex++] = position + Vector3.Transform(point, rotation);
        }
        rowMesh.MarkChanged();
    }

    /// <summary>The UVs contain each vertex's position within its own bottle, because the shader needs the height of whiskey, cap and label.</summary>
    void CreateRowMesh(int count)
    {
        var bottleMesh = myRenderer.mesh;
        rowMesh = new Mesh { Name = bottleMesh.Name, IsDynamic = true };
        foreach (var part in bottleMesh.Parts) rowMesh.AddPart(part.Primitive);
        for (int i = 0; i < count; i++)
        {
            for (int p = 0; p < bottleMesh.Parts.Count; p++) rowMesh.Parts[p].Indices.AddRange(bottleMesh.Parts[p].Indices.Select(index => index + i * bottleVertices.Length));
            rowMesh.Positions.AddRange(bottleVertices);
            rowMesh.Colours.AddRange(bottleMesh.Colours);
            rowMesh.Uv.AddRange(bottleVertices.Select(point => new Vector4(point, i)));
        }
        myRenderer.mesh = rowMesh;
    }

    public void ApplyMaterial(float fill, float visibility)
    {
        ReadBottleMesh();
        glass.Set("_WhiskeyFill", fill);
        glass.Set("_Visibility", visibility);
    }
}
