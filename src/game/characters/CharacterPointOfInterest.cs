namespace Clv;

/// <summary>Turns a character's head towards points of interest, on top of its clips.</summary>
public partial class CharacterPointOfInterest : VexelBehavior
{
    /// <summary>The character only looks at points of interest while it is visible.</summary>
    public bool onlyWhenVisible;
    /// <summary>Keeps <see cref="poi"/> as it was set, and ignores points of interest nearby.</summary>
    public bool manual;
    public Node poi;
    /// <summary>Target if there is neither another one nor a requested direction.</summary>
    public Node defaultPoi;
    /// <summary>Distance of a plane ahead of the character, in metres. For targets beside or behind the character, it looks towards a point on the plane.</summary>
    public float limit = 1;
    public float speed = 6;
    /// <summary>Range of the random delay before the character starts or stops looking, in seconds. Shorter for higher priorities.</summary>
    public Vector2 delayRange;
    public float delayPriorityFactor = 0.2f;
    public bool disabled;
    /// <summary>Defines the forward direction for looks at targets. If not set, the character itself is used.</summary>
    public Node baseTransform;
    public float blend;
    /// <summary>-2: none, -1: low, 0: normal, 1: high, 2: set manually.</summary>
    public int poiPriority;
    public bool useEulers;
    public Vector3 eulers;
    public Node currentPoi;

    float delay, blendVelocity, lastBlendTarget;
    bool isVisible = true, isRendered;
    List<Renderer> renderers;

    protected override void Create() => renderers = node.GetAllInChildren<Renderer>();

    protected override void Start()
    {
        PrepareRotation();
        SnapToCurrentPose();
    }

    // Points of interest nearby are found again in each physics step.
    protected override void PhysicsStep()
    {
        if (manual)
        {
            if (poi.Exists()) poiPriority = 2;
            return;
        }
        poi = null;
        poiPriority = -2;
    }

    void OnTriggerStay(Collider other)
    {
        if (manual || other.node.GetInParents<CharacterPointOfInterest>() == this || GetPriority(other.node) is not (> -2 and var priority) || GetPriority(poi) >= priority) return;
        poi = other.node;
        poiPriority = priority;
    }

    static int GetPriority(Node interest) => interest.OrNull()?.tag switch
    {
        "PointOfInterestLow" => -1,
        "PointOfInterest" => 0,
        "PointOfInterestHigh" => 1,
        _ => -2,
    };

    protected override void Update()
    {
        bool wasRendered = isRendered;
        isRendered = IsAnyRendererVisible();
        if (onlyWhenVisible)
        {
            isVisible = isRendered;
            if (myCollider.Exists()) myCollider.enabled = isRendered;
        }
        // The head of a character that becomes visible must not swing back from an outdated direction.
        if (isRendered && !wasRendered) SnapToCurrentPose();
    }

    bool IsAnyRendererVisible()
    {
        foreach (var renderer in renderers)
            if (renderer.IsVisible) return true;
        return false;
    }

    void SnapToCurrentPose()
    {
        if (!head.Exists()) return;
        myAnimation.OrNull()?.Sample();
        targetRotation = actualRotation = head.Rotation;
    }

    protected override void LateUpdate()
    {
        if (!head.Exists()) return;
        // A requested direction takes precedence over the default target.
        var target = poi.OrNull() ?? (manual && useEulers ? null : defaultPoi.OrNull());
        currentPoi = !disabled && isVisible ? target : null;
        float weight = currentPoi != null ? AimAt(currentPoi.Position) : useEulers ? AimAlongEulers() : 0;
        UpdateDelay(weight);
        if (delay == 0) blend = Maths.AccelerateTowards(blend, weight, ref blendVelocity, speed, speed);
        lastBlendTarget = weight;
        var lookRotation = Quaternion.Lerp(head.Rotation, targetRotation, blend);
        actualRotation = Quaternion.Slerp(actualRotation, lookRotation, Math.Clamp(Clock.Delta * speed, 0, 1));
        if (blend > 0) ApplyRotation();
    }

    /// <summary>Delays the start and end of a look. A high priority shortens the delay of the start.</summary>
    void UpdateDelay(float weight)
    {
        if (delayRange.Y <= 0) return;
        delay = MathF.Max(delay - Clock.Delta, 0);
        if (weight > 0 == lastBlendTarget > 0) return;
        float priorityFactor = Lerp.Linear(delayPriorityFactor, 1, 1 - (poiPriority * 0.5f + 0.5f));
        delay = priorityFactor * SharedRandom.Range(delayRange.X, delayRange.Y);
    }

    /// <summary>Sets the rotation towards a target as far as the neck allows, and returns its weight: lower for targets behind the character.</summary>
    float AimAt(Vector3 position)
    {
        var forward = (baseTransform.OrNull() ?? node).Forward;
        var direction = (position - head.Position).Normalized();
        var point = position + direction;
        var planePoint = (head.Parent ?? head).Position + forward * limit;
        float distanceBeyondPlane = Vector3.Dot(forward, point - planePoint);
        var ray = distanceBeyondPlane > 0 ? (head.Position - point).Normalized() : forward;
        float forwardComponent = Vector3.Dot(forward, ray);
        var aimDirection = (forwardComponent == 0 ? point : point - ray * (distanceBeyondPlane / forwardComponent)) - head.Position;
        aimDirection = (aimDirection with { Y = aimDirection.Y / 2 }).Normalized();
        if (Rotations.LookRotation(aimDirection) is { } lookRotation) targetRotation = lookRotation * offsetRotation;
        return Lerp.EaseInOut(1, 0, Rotations.Angle(direction, aimDirection with { Y = aimDirection.Y / 2 }) / 180, 0.25f, 0.25f);
    }

    float AimAlongEulers()
    {
        var forward = node.Rotation.Rotate(Rotations.FromEuler(eulers.X, eulers.Y, 0).Rotate(Axis.Forward));
        var up = node.Rotation.Rotate(Rotations.FromEuler(0, 0, eulers.Z).Rotate(Axis.Up));
        targetRotation = (Rotations.LookRotation(forward, up) ?? node.Rotation) * offsetRotation;
        return 1;
    }

    public void GoManualPoi() => manual = true;
    public void GoAutomaticPoi() => manual = false;
    public void DisableLook() => disabled = true;
    public void EnableLook() => disabled = false;
}
