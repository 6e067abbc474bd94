namespace Clv;

/// <summary>Creates stars that are concentrated along one band around the whole sky.</summary>
static class StarBand
{
    /// <summary>Width of the band on each side in degrees, and additional scatter as a fraction of it.</summary>
    const float MaxAngle = 25, Scatter = 0.025f;

    public static Mesh CreateMesh(int count, float distance)
    {
        var mesh = new Mesh { Name = "Stars" };
        for (int i = 0; i < count; i++)
        {
            float p = SharedRandom.Value, q = SharedRandom.Value, r = SharedRandom.Value, u = SharedRandom.Value;
            float angle = (p * p * p * (q < 0.5f ? -1 : 1) + (2 * r - 1) * Scatter) * MaxAngle;
            mesh.Positions.Add(Vector3.Transform(new Vector3(0, 0, distance), Rotations.FromEuler(u * 360, 0, 0) * Rotations.FromEuler(0, angle, 0)));
            float brightness = SharedRandom.Range(0.25f, 1);
            mesh.Colours.Add(new Colour(brightness, brightness, brightness, brightness));
        }
        mesh.AddPart(Primitive.Points, Enumerable.Range(0, count));
        mesh.MarkChanged();
        return mesh;
    }
}
