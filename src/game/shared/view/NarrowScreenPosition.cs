namespace Clv;

/// <summary>Moves its node to another position if the scene starts on a narrow screen.</summary>
[Order(-50)]
public class NarrowScreenPosition : VexelBehavior
{
    /// <summary>Ratio of width to height from which the screen is wide enough.</summary>
    public float minAspect = 1.3f;
    public Vector3 position;
    /// <summary>The tab of this actor is then placed below it.</summary>
    public Actor tabBelow;

    protected override void Start()
    {
        if (Devices.Display.Width >= Devices.Display.Height * minAspect) return;
        node.LocalPosition = position;
        if (tabBelow.Exists()) tabBelow.rest = ActorTabPlacement.Below;
    }
}
