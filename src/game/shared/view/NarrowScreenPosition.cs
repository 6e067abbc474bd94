namespace Clv;

/// <summary>Where its node stands instead when the place begins in a picture that is too narrow for the whole of it.</summary>
[Order(-50)]
public class WhenNarrow : VexelBehavior
{
    public float aspect = 1.3f;
    public Vector3 at;
    /// <summary>Whose sign then hangs below.</summary>
    public Actor below;

    protected override void Start()
    {
        if (Devices.Display.Width >= Devices.Display.Height * aspect) return;
        node.LocalPosition = at;
        if (below.Exists()) below.rest = ActorTabPlacement.Below;
    }
}
