namespace Clv;

/// <summary>Rotates its node continuously.</summary>
public class HotmkSpin : VexelBehavior
{
    /// <summary>Degrees per second around the node's own axes.</summary>
    public Vector3 eulerSpin;

    protected override void Update() => node.LocalRotation = Quaternion.Normalize(node.LocalRotation * Rotations.FromEuler(eulerSpin * Clock.Delta));
}
