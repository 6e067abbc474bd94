namespace Clv;

/// <summary>A line along the trolley arm, from the tram to the wire.</summary>
public class DavivurMineTramTrimLines : VexelBehavior
{
    public Colour color = Colour.White;
    public Node armJoint, bodyJoint;
    readonly Mesh mesh = new() { name = "Trim", isDynamic = true };

    protected override void Start()
    {
        mesh.positions.AddRange([default, default]);
        mesh.normals.AddRange([default, default]);
        mesh.colours.AddRange([color, color]);
        mesh.AddPart(Primitive.Lines, [0, 1]);
        myRenderer.mesh = mesh;
    }

    protected override void LateUpdate()
    {
        mesh.positions[0] = node.PointToLocal(armJoint.Position);
        mesh.positions[1] = node.PointToLocal(bodyJoint.Position);
        mesh.MarkChanged();
    }
}
