namespace Clv;

/// <summary>Draws a transform that looks at a target.</summary>
public class TrsTest : VexelBehavior
{
    public Node target;
    Trs trs = Trs.identity;

    protected override void LateUpdate()
    {
        trs.LookAt(target.Position);
        DebugDraw.Axes(trs.position, 1, trs.forward, trs.up);
    }
}
