namespace Clv;

/// <summary>Makes room in the picture for whoever answers, and closes it again.</summary>
public class PhoneRoomSplit : VexelBehavior
{
    [Singleton] public static PhoneRoomSplit main;

    public Camera splitCamera;
    public float acceleration = 1, maxSpeed = 1;
    /// <summary>How far from its place the other camera begins, in widths of its picture.</summary>
    public float extent = 1;
    /// <summary>Of the window, for the other picture.</summary>
    public float width = 0.5f;

    public float target, position;
    public bool transitioning;
    float positionVelocity;

    protected override void Create()
    {
        ShareTheWindow();
    }

    public void Split() => Go(1, "splitting");
    public void Merge() => Go(0, "merging");

    public void Toggle()
    {
        if (target != 0) Merge();
        else Split();
    }

    void Go(float to, string what)
    {
        target = to;
        transitioning = true;
        EventManager.TriggerEvent(what);
    }

    protected override void Update()
    {
        position = Maths.AccelerateTowards(position, target, ref positionVelocity, acceleration, maxSpeed);
        if (positionVelocity == 0 && transitioning)
        {
            transitioning = false;
            EventManager.TriggerEvent(target == 0 ? "done-merging" : "done-splitting");
        }
        ShareTheWindow();
    }

    /// <summary>A picture without width would have no projection: merged, the other camera is off.</summary>
    void ShareTheWindow()
    {
        float share = Math.Clamp(position, 0, 1);
        splitCamera.viewport = new Rect(1 - width * share, 0, width, 1);
        splitCamera.enabled = share > 0;
        splitCamera.node.LocalPosition = new Vector3(-splitCamera.aspect * extent * (1 - share), 0, 0.5f);
    }
}

/// <summary>Goes aside while the picture is shared.</summary>
public class PhoneRoomSplitPan : VexelBehavior
{
    /// <summary>Where it is when there is one picture, and how much further with two.</summary>
    public float initial, offset;

    protected override void LateUpdate() => node.LocalPosition = node.LocalPosition with { X = initial + PhoneRoomSplit.main.position * offset };
}
