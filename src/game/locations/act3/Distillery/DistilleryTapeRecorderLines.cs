/*
 * Draws the strap as a two-point line mesh whose far end is moved to the shoulder in each
 * LateUpdate.
 */
namespace Clv;

/// <summary>The strap, a line from this node to the shoulder.</summary>
public class DistilleryTapeRecorderLines : VexelBehavior
{
    public Node shoulder;
    public Colour colour = new(0.9f, 0.8f, 0.6f);
    readonly Mesh strap = new() { IsDynamic = true };

    protected override void Create()
    {
        // The first point stays at the origin of this node, and LateUpdate moves the second.
        strap.Positions.AddRange([default, default]);
        strap.Colours.AddRange([colour, colour]);
        strap.AddPart(Primitive.Lines, 0, 1);
        myRenderer.mesh = strap;
    }

    protected override void LateUpdate()
    {
        strap.Positions[1] = node.PointToLocal(shoulder.Position);
        strap.MarkChanged();
    }
}
