namespace Clv;

/// <summary>In one of the bottles there is a light. It goes round with the others.</summary>
public class DistilleryBottledLight : VexelBehavior
{
    /// <summary>Which row, and which of its bottles.</summary>
    public int row, bottle;

    protected override void LateUpdate()
    {
        if (DistilleryBottling.main.bottles.ElementAtOrDefault(row) is { } home) node.Position = home.bottleSet[bottle].Position;
    }
}
