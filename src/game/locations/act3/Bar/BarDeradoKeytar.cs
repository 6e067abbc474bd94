/*
 * Rewrites a six-vertex line mesh from the nodes' current positions in every LateUpdate, so the
 * strap follows them; Start has to run first, since it creates the mesh and the points array.
 */
namespace Clv;

/// <summary>Draws the strap of Derado's keytar as a line through six nodes.</summary>
public class BarDeradoKeytar : VexelBehavior
{
    public Node strap_1, strap_2, strap_3, strap_4, strap_5, strap_6;
    public Colour strapColor = Colour.White;
    public Mesh mesh;
    Node[] points;

    protected override void Start()
    {
        points = [strap_1, strap_2, strap_3, strap_4, strap_5, strap_6];
        mesh = new Mesh { Name = "Strap", IsDynamic = true };
        foreach (var _ in points)
        {
            mesh.Positions.Add(default);
            mesh.Normals.Add(default);
            mesh.Colours.Add(strapColor);
        }
        // The ten indices are five vertex pairs, so neighbouring segments share a vertex.
        mesh.AddPart(Primitive.Lines, 0, 1, 1, 2, 2, 3, 3, 4, 4, 5);
        myRenderer.mesh = mesh;
    }

    protected override void LateUpdate()
    {
        for (int i = 0; i < points.Length; i++) mesh.Positions[i] = node.PointToLocal(points[i].Position);
        mesh.MarkChanged();
    }
}
