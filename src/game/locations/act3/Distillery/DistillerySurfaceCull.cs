namespace Clv;

/// <summary>Seen from so far away, the hill would stand before half of the road: it is drawn only as long as the pew is not at the bottom.</summary>
public class DistillerySurfaceCull : VexelBehavior
{
    public Node[] surfaceNodes = [];

    protected override void LateUpdate()
    {
        bool seen = !DistilleryPew.main.atBottom;
        foreach (var thing in surfaceNodes)
            if (thing.Active != seen) thing.Active = seen;
    }
}
