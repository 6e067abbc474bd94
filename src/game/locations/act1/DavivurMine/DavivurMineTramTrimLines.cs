/*
 * Draws one line segment between two joints with a mesh of two vertices, which Start must create
 * before LateUpdate can overwrite them by index.
 */
namespace Clv;

/// <summary>A line along the trolley arm, from the tram to the wire.</summary>
public class DavivurMineTramTrimLines : VexelBehavior
{
    public Colour color = Colour.White;
    public Node armJoint, bodyJoint;
    readonly Mesh mesh = new() { Name = "Trim", IsDynamic = true };

    protected override void Start()
    {
        mesh.Positions.AddRange([default, default]);
        mesh.Normals.AddRange([default, default]);
        mesh.Colours.AddRange([color, color]);
        mesh.AddPart(Primitive.Lines, [0, 1]);
        myRenderer.mesh = mesh;
    }

    protected override void LateUpdate()
    {
        // World positions are converted to this node's space, so the line stays on the joints even
        // when the node moves.
        mesh.Positions[0] = node.PointToLocal(armJoint.Position);
        mesh.Positions[1] = node.PointToLocal(bodyJoint.Position);
        mesh.MarkChanged();
    }
}
