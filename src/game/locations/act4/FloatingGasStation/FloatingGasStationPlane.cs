namespace Clv;

/// <summary>Crosses once it has been told to, and doesn't come back.</summary>
public class FloatingGasStationPlane : VexelBehavior
{
    public Node wobbleTransform;
    /// <summary>Radians a second, and degrees.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;
    /// <summary>Metres a second.</summary>
    public float forwardSpeed;
    public bool moving;

    public void Enter() => moving = true;

    protected override void Update()
    {
        if (!moving) return;
        wobbleTransform.LocalEuler = FloatingGasStationWobble.Rocking(wobbleSpeed, wobbleAmplitude);
        node.Position += node.Forward * forwardSpeed * Clock.Delta;
    }
}
