namespace Clv;

/// <summary>Keeps this node, a light, at one of the moving bottles.</summary>
public class DistilleryBottledLight : VexelBehavior
{
    /// <summary>Index of the row, and of the bottle in it.</summary>
    public int row, bottle;

    protected override void LateUpdate()
    {
        if (DistilleryBottling.main.bottles.ElementAtOrDefault(row) is { } home) node.Position = home.bottleSet[bottle].Position;
    }
}
