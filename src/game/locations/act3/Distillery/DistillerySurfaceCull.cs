namespace Clv;

/// <summary>Hides the surface while the pew is at the bottom.</summary>
public class DistillerySurfaceCull : VexelBehavior
{
    public Node[] surfaceNodes = [];

    protected override void LateUpdate()
    {
        bool isVisible = !DistilleryPew.main.atBottom;
        foreach (var surfaceNode in surfaceNodes)
            if (surfaceNode.IsActive != isVisible) surfaceNode.IsActive = isVisible;
    }
}
