namespace Clv;

/// <summary>An airplane that crosses once, on command.</summary>
public class FloatingGasStationPlane : VexelBehavior
{
    public Node wobbleTransform;
    /// <summary>In radians per second, and in degrees.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;
    /// <summary>In metres per second.</summary>
    public float forwardSpeed;
    public bool moving;

    public void Enter() => moving = true;

    protected override void Update()
    {
        if (!moving) return;
        wobbleTransform.LocalEuler = FloatingGasStationWobble.GetRockingAngles(wobbleSpeed, wobbleAmplitude);
        node.Position += node.Forward * forwardSpeed * Clock.Delta;
    }
}
