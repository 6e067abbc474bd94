namespace Clv;

/// <summary>Stays upright, however the hand turns that holds it: umbrellas, full glasses.</summary>
[Order(10)]
public class HeldUpright : VexelBehavior
{
    /// <summary>Whoever holds it: it turns with him.</summary>
    public Node bearer;
    /// <summary>Degrees, as he sees it.</summary>
    public Vector3 lean;

    protected override void LateUpdate() => node.Rotation = Turns.FromEuler(0, bearer.Euler.Y, 0) * Turns.FromEuler(lean);
}
