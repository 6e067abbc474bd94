namespace Clv;

/// <summary>Stays upright, however the hand turns that holds it: umbrellas, full glasses.</summary>
[Order(10)]
public class StaysUpright : VexelBehavior
{
    /// <summary>Whoever holds it: it turns with him.</summary>
    public Node holder;
    /// <summary>Degrees, as he sees it.</summary>
    public Vector3 tilt;

    protected override void LateUpdate() => node.Rotation = Rotations.FromEuler(0, holder.Euler.Y, 0) * Rotations.FromEuler(tilt);
}
