namespace Clv;

/// <summary>Keeps this node, a light, at one of the moving bottles.</summary>
public class DistilleryBottledLight : VexelBehavior
{
    /// <summary>Index of the row, and of the bottle in it.</summary>
    public int rowIndex, bottleIndex;

    protected override void LateUpdate()
    {
        if (DistilleryBottling.main.bottles.ElementAtOrDefault(rowIndex) is { } bottleRow) node.Position = bottleRow.bottleSet[bottleIndex].Position;
    }
}
