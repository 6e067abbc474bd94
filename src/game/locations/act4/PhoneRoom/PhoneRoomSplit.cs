namespace Clv;

/// <summary>Splits the screen to show the recipient of a call, and merges it again.</summary>
public class PhoneRoomSplit : VexelBehavior
{
    [Singleton] public static PhoneRoomSplit main;

    public Camera splitCamera;
    public float acceleration = 1, maxSpeed = 1;
    /// <summary>Distance that the second camera moves in from the side, in multiples of its aspect ratio.</summary>
    public float extent = 1;
    /// <summary>Width of the second camera's viewport, from 0 to 1.</summary>
    public float width = 0.5f;

    public float target, position;
    public bool transitioning;
    float positionVelocity;

    protected override void Create()
    {
        UpdateViewport();
    }

    public void Split() => StartTransition(1, "splitting");
    public void Merge() => StartTransition(0, "merging");

    public void Toggle()
    {
        if (target != 0) Merge();
        else Split();
    }

    void StartTransition(float newTarget, string eventName)
    {
        target = newTarget;
        transitioning = true;
        EventManager.TriggerEvent(eventName);
    }

    protected override void Update()
    {
        position = Maths.AccelerateTowards(position, target, ref positionVelocity, acceleration, maxSpeed);
        if (positionVelocity == 0 && transitioning)
        {
            transitioning = false;
            EventManager.TriggerEvent(target == 0 ? "done-merging" : "done-splitting");
        }
        UpdateViewport();
    }

    /// <summary>Updates the viewport and the position of the second camera. Merged, the viewport lies outside the screen, so the camera is disabled.</summary>
    void UpdateViewport()
    {
        float openFraction = Math.Clamp(position, 0, 1);
        splitCamera.viewport = new Rect(1 - width * openFraction, 0, width, 1);
        splitCamera.enabled = openFraction > 0;
        splitCamera.node.LocalPosition = new Vector3(-splitCamera.aspect * extent * (1 - openFraction), 0, 0.5f);
    }
}

/// <summary>Moves this node sideways while the screen is split.</summary>
public class PhoneRoomSplitPan : VexelBehavior
{
    /// <summary>Local x when merged, and the distance that is added when split.</summary>
    public float initial, offset;
    /// <summary>If set, <see cref="offset"/> is a multiple of this one's.</summary>
    public PhoneRoomSplitPan reference;

    protected override void LateUpdate() =>
        node.LocalPosition = node.LocalPosition with { X = initial + PhoneRoomSplit.main.position * offset * (reference.Exists() ? reference.offset : 1) };
}
