namespace Clv;

/// <summary>Where its node stands instead when the place begins in a picture that is too narrow for the whole of it.</summary>
[Order(-50)]
public class NarrowScreenPosition : VexelBehavior
{
    public float aspect = 1.3f;
    public Vector3 position;
    /// <summary>Whose sign then hangs below.</summary>
    public Actor tabBelow;

    protected override void Start()
    {
        if (Devices.Display.Width >= Devices.Display.Height * aspect) return;
        node.LocalPosition = position;
        if (tabBelow.Exists()) tabBelow.rest = ActorTabPlacement.Below;
    }
}
