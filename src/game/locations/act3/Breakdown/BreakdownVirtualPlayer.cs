namespace Clv;

/// <summary>Stands wherever the one is with whom one looks: beside the road, or on the motorcycle.</summary>
public class BreakdownVirtualPlayer : VexelBehavior
{
    [Singleton] public static BreakdownVirtualPlayer main;
    public Node target;

    protected override void Update() => node.Position = target.Position;
}
