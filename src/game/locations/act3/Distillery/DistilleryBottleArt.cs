namespace Clv;

/// <summary>Draws a whole row of bottles as one mesh. The renderer's original mesh is the shape of a single bottle.</summary>
public class DistilleryBottleArt : VexelBehavior
{
    Vector3[] shape;
    Mesh row;
    Material glass;

    protected override void Create() => Fill();

    void Fill()
    {
        if (row != null) return;
        shape = [.. myRenderer.mesh.positions];
        glass = myRenderer.material;
    }

    public void Follow(Node[] places)
    {
        Fill();
        if (row == null) MakeRow(places.Length);
        int corner = 0;
        foreach (var place in places)
        {
            var (at, turn) = (place.LocalPosition, place.LocalRotation);
            foreach (var point in shape) row.positions[corner++] = at + Vector3.Transform(point, turn);
        }
        row.MarkChanged();
    }

    /// <summary>The UVs contain each vertex's position within its own bottle, because the shader needs the height of whiskey, cap and label.</summary>
    void MakeRow(int count)
    {
        var one = myRenderer.mesh;
        row = new Mesh { name = one.name, isDynamic = true };
        foreach (var part in one.parts) row.AddPart(part.primitive);
        for (int i = 0; i < count; i++)
        {
            for (int p = 0; p < one.parts.Count; p++) row.parts[p].indices.AddRange(one.parts[p].indices.Select(corner => corner + i * shape.Length));
            row.positions.AddRange(shape);
            row.colours.AddRange(one.colours);
            row.uv.AddRange(shape.Select(point => new Vector4(point, i)));
        }
        myRenderer.mesh = row;
    }

    public void Show(float fill, float visibility)
    {
        Fill();
        glass.Set("_WhiskeyFill", fill);
        glass.Set("_Visibility", visibility);
    }
}
