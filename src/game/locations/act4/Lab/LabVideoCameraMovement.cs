namespace Clv;

/// <summary>A surveillance camera. It first turns to its target angle, waits for half a second, and then zooms.</summary>
public class LabVideoCameraMovement : VexelBehavior
{
    /// <summary>The character that the hints apply to.</summary>
    public Node target;
    /// <summary>In degrees per second. The field of view changes more slowly the narrower it is.</summary>
    public float fieldOfViewSpeed = 20, angleOffsetSpeed = 8;
    public float fieldOfViewTarget, fieldOfViewOverlay;
    /// <summary>In degrees: X turns about the world's up axis, Y tilts the camera.</summary>
    public Vector2 angleOffsetTarget, angleOffsetOverlay;
    public Quaternion initialRotation;
    public Vector2 angleOffset;
    public float pauseTimeout;

    protected override void Start()
    {
        fieldOfViewTarget = myCamera.fieldOfView;
        initialRotation = node.Rotation;
        StartCoroutine(SnapAfterOneFrame());
    }

    IEnumerator<Wait> SnapAfterOneFrame()
    {
        yield return null;
        Snap();
    }

    // ---- script methods

    public void SetFieldOfView(float value) => fieldOfViewTarget = value;
    public void SetAngleOffset(Vector2 value) => angleOffsetTarget = value;
    public void SetFovOverlay(float value) => fieldOfViewOverlay = value;
    public void SetAngleOverlay(Vector2 value) => angleOffsetOverlay = value;

    public void SetFovOverlay(string value)
    {
        if (LabNumbers.ParseFloat(value) is { } number) fieldOfViewOverlay = number;
    }

    public void SetAngleOverlayX(string value)
    {
        if (LabNumbers.ParseFloat(value) is { } number) angleOffsetOverlay.X = number;
    }

    public void SetAngleOverlayY(string value)
    {
        if (LabNumbers.ParseFloat(value) is { } number) angleOffsetOverlay.Y = number;
    }

    public void Snap()
    {
        myCamera.fieldOfView = fieldOfViewTarget + fieldOfViewOverlay;
        angleOffset = angleOffsetTarget + angleOffsetOverlay;
        ApplyRotation(angleOffsetTarget);
    }

    // ---- update

    protected override void Update()
    {
        var targetAngles = angleOffsetTarget + angleOffsetOverlay;
        var difference = targetAngles - angleOffset;
        float step = angleOffsetSpeed * Clock.Delta;
        angleOffset = difference.Length() <= step ? targetAngles : angleOffset + difference / difference.Length() * step;
        ApplyRotation(angleOffset);
        if (!Maths.Approximately(angleOffset.X, targetAngles.X) || !Maths.Approximately(angleOffset.Y, targetAngles.Y))
        {
            pauseTimeout = 0;
            return;
        }
        pauseTimeout = Motion.MoveTowards(pauseTimeout, 1, 2 * Clock.Delta);
        if (pauseTimeout < 1) return;
        float narrowness = 1 - myCamera.fieldOfView / 180;
        myCamera.fieldOfView = Motion.MoveTowards(myCamera.fieldOfView, fieldOfViewTarget + fieldOfViewOverlay, (1 - narrowness * narrowness) * Clock.Delta * fieldOfViewSpeed);
    }

    /// <summary>Tilts the camera, then turns it about the world's up axis. The tilt uses the world direction of the camera's right axis as a local one, so for a camera in a corner tilting also rolls the image.</summary>
    void ApplyRotation(Vector2 angles) =>
        node.Rotation = Rotations.FromAxisAngle(Axis.Up, angles.X) * initialRotation * Rotations.FromAxisAngle(initialRotation.Rotate(Axis.Right), angles.Y);
}

static class LabNumbers
{
    /// <summary>Returns null if the text is not a number.</summary>
    public static float? ParseFloat(string text) =>
        float.TryParse(text, System.Globalization.NumberStyles.Float, System.Globalization.CultureInfo.InvariantCulture, out float value) ? value : null;
}
