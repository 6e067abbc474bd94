namespace Clv;

/// <summary>Turns for as long as one looks.</summary>
public class HotmkSpin : VexelBehavior
{
    /// <summary>Degrees a second about its own axes.</summary>
    public Vector3 eulerSpin;

    protected override void Update() => node.LocalRotation = Quaternion.Normalize(node.LocalRotation * Rotations.FromEuler(eulerSpin * Clock.Delta));
}
