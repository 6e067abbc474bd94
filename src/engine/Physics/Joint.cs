using System.Numerics;

namespace Engine;

/// <summary>Hangs this node's body on another one, or on the world.</summary>
public class Joint : Component
{
    public Body to;
    public Vector3 anchor;
    /// <summary>How far it may swing, in degrees.</summary>
    public float swing = 60;
    protected internal override void SwitchedOn() => Physics.Add(this);
    protected internal override void SwitchedOff() => Physics.Remove(this);
}
