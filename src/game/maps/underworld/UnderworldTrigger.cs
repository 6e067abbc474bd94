namespace Clv;

/// <summary>Pointer control of the truck: it drives round the ring towards the pointer. While the player holds the button, the pointer moves along with the truck.</summary>
public class UnderworldTrigger : VexelBehavior
{
    const float HoldDelay = 0.5f;

    [Singleton] public static UnderworldTrigger main;
    public bool pointerActive, pointerGuided;
    public float pointerTimeout;
    /// <summary>Whether an actor has locked the player's input.</summary>
    public bool suppress;
    /// <summary>Child of the truck, which carries the pointer along.</summary>
    public Node guide;

    protected override void Start()
    {
        guide = UnderworldTruck.main.Find("Guide");
        EventManager.AddEventListener("actor-lock", () => suppress = true);
        EventManager.AddEventListener("actor-release", () => suppress = false);
    }

    public void OnPointerPress()
    {
        if (suppress) return;
        pointerActive = true;
        pointerTimeout = HoldDelay;
        Retarget();
    }

    public void OnPointerDrag() => Retarget();
    public void OnTap() => Retarget();

    public void OnPointerRelease()
    {
        if (suppress) return;
        pointerActive = pointerGuided = false;
        Retarget();
    }

    void Retarget()
    {
        if (suppress) return;
        var truck = UnderworldTruck.main;
        var point = Pointer.GetWorldPoint();
        var direction = (point with { Y = 0 }).Normalized();
        truck.Drive(Rotations.Angle(direction, truck.node.Forward), ((point - truck.node.Position) with { Y = 0 }).Normalized());
    }

    protected override void Update()
    {
        // The player may have released the pointer during an action or a nap, when no event arrives.
        if (!Pointer.pressed) pointerActive = pointerGuided = false;
        if (suppress) return;
        if (pointerActive && !pointerGuided)
        {
            pointerTimeout = Motion.MoveTowards(pointerTimeout, 0, Clock.Delta);
            if (pointerTimeout == 0)
            {
                pointerGuided = true;
                guide.Position = Pointer.GetWorldPoint();
            }
        }
        if (pointerGuided) MovePointerWithTruck();
    }

    void MovePointerWithTruck()
    {
        var camera = Camera.Main;
        var viewportPoint = camera.WorldToViewport(guide.Position);
        Pointer.position = new Vector2(viewportPoint.X, viewportPoint.Y) + Pointer.delta / new Vector2(Devices.Display.Width, Devices.Display.Height);
        guide.Position = camera.ViewportToWorld(new Vector3(Pointer.position, viewportPoint.Z));
    }

    protected override void LateUpdate()
    {
        if (!suppress) node.Position = node.Position with { Y = UnderworldTunnel.main.averageDepth };
    }
}
