namespace Clv;

/// <summary>Moves its node to another position if the scene starts on a screen that is too narrow to show all of it.</summary>
[Order(-50)]
public class NarrowScreenPosition : VexelBehavior
{
    public float aspect = 1.3f;
    public Vector3 position;
    /// <summary>The tab of this actor is then placed below it.</summary>
    public Actor tabBelow;

    protected override void Start()
    {
        if (Devices.Display.Width >= Devices.Display.Height * aspect) return;
        node.LocalPosition = position;
        if (tabBelow.Exists()) tabBelow.rest = ActorTabPlacement.Below;
    }
}
