namespace Clv;

/// <summary>Hides the surface while the pew is at the bottom: for the distant camera, the hill would cover half of the road.</summary>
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
