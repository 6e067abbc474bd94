namespace Clv;

/// <summary>A flat card that lies as the picture does.</summary>
public class DistilleryGlow : VexelBehavior
{
    protected override void Update() => node.Forward = Camera.Main.node.Forward;
}

/// <summary>A flat card that turns to the viewer, and stays upright.</summary>
public class DistilleryLeaves : VexelBehavior
{
    protected override void Update() => node.Forward = (Camera.Main.node.Position - node.Position) with { Y = 0 };
}
