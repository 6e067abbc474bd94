namespace Clv;

/// <summary>Stands in for the player character: at the roadside, or on the motorcycle.</summary>
public class BreakdownVirtualPlayer : VexelBehavior
{
    [Singleton] public static BreakdownVirtualPlayer main;
    public Node target;

    protected override void Update() => node.Position = target.Position;
}
