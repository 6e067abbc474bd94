namespace Clv;

/// <summary>Keeps a held object upright however the hand turns.</summary>
[Order(10)]
public class StaysUpright : VexelBehavior
{
    /// <summary>The character who holds the object. The object turns with this node.</summary>
    public Node holder;
    /// <summary>In degrees, relative to the holder.</summary>
    public Vector3 tilt;

    protected override void LateUpdate() => node.Rotation = Rotations.FromEuler(0, holder.Euler.Y, 0) * Rotations.FromEuler(tilt);
}
