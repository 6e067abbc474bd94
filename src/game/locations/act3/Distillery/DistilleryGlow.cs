namespace Clv;

/// <summary>Keeps a flat object parallel to the screen.</summary>
public class DistilleryGlow : VexelBehavior
{
    protected override void Update() => node.Forward = Camera.Main.node.Forward;
}

/// <summary>Turns a flat object to the camera, but keeps it upright.</summary>
public class DistilleryLeaves : VexelBehavior
{
    protected override void Update() => node.Forward = (Camera.Main.node.Position - node.Position) with { Y = 0 };
}
