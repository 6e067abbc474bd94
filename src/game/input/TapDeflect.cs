/*
 * Turns successive samples of position and press state into a press, hold and release sequence
 * with callbacks. Each update keeps the old position, then UpdateState compares the current and
 * previous press state and runs Begin, MeasureDeflection or End. End classifies the gesture as a
 * tap or a swipe. Samples should come once per frame, because durations and velocities use the
 * real time of one frame.
 */
namespace Clv;

/// <summary>Follows a press and distinguishes taps from swipes. Distances are in half screen heights.</summary>
public class TapDeflect(float velocitySmoothing = 0.1f, float maxTapDuration = 0.25f, float maxTapDelta = 0.01f)
{
    public bool isInitiated, isHolding, wasTap, isPressed, wasPressedLast;
    public bool wasPressedThisFrame, wasReleasedThisFrame, wasStartedThisFrame, wasEndedThisFrame;
    public double pressStart;
    public float pressDuration;
    public Vector2 positionInitial, positionCurrent, positionLast;
    public Vector2 deflectVelocity, deflectVelocityPeak, deflectVelocityRaw;
    public Vector2 deflectDeltaRelative, deflectDeltaAbsolute;
    public Action onPress = () => { }, onHold = () => { }, onRelease = () => { }, onTap = () => { }, onDeflect = () => { };
    bool pressEventTriggered, releaseEventTriggered;
    /// <summary>Maximum movement of a tap with a finger. It is the same as for buttons, because a finger rolls on the screen.</summary>
    float maxFingerTapDelta;

    /// <summary>Uses the active pointing device.</summary>
    public void Update()
    {
        var device = Pointer.current;
        if (device == null) return;
        // Converts pixels to half screen heights: 10 pixels on a height of 1000 give 0.02. Other
        // devices get 0, which leaves maxTapDelta in force.
        maxFingerTapDelta = device == PointerDevice.Touch ? 2 * CanvasEvents.DragDistance / Devices.Display.Height : 0;
        Update(PixelToViewbox(device.Position), device.IsPressed);
    }

    public void Update(Vector2 position, bool pressed)
    {
        wasPressedLast = isPressed;
        isPressed = pressed;
        Update(position);
    }

    public void Update(Vector2 position)
    {
        positionLast = positionCurrent;
        positionCurrent = position;
        UpdateState();
    }

    public void PressEvent() => TriggerOnce(ref pressEventTriggered, true);
    public void ReleaseEvent() => TriggerOnce(ref releaseEventTriggered, false);

    /// <summary>Has an effect only once between two updates.</summary>
    void TriggerOnce(ref bool triggered, bool pressed)
    {
        // A repeated event would copy the new state into wasPressedLast and so hide the change.
        // UpdateState clears the flag.
        if (triggered) return;
        triggered = true;
        wasPressedLast = isPressed;
        isPressed = pressed;
    }

    static Vector2 PixelToViewbox(Vector2 pixel)
    {
        float width = Devices.Display.Width, height = Devices.Display.Height;
        // The centre becomes (0, 0) and Y runs from -1 to 1. X is scaled by the aspect ratio so
        // that lengths match in both directions: at 1920 x 1080 the right edge is about 1.78.
        return new Vector2((2 * pixel.X / width - 1) * width / height, 2 * pixel.Y / height - 1);
    }

    void UpdateState()
    {
        wasPressedThisFrame = isPressed && !wasPressedLast;
        wasReleasedThisFrame = !isPressed && wasPressedLast;
        wasStartedThisFrame = wasEndedThisFrame = false;
        // Evaluated before Begin, so the frame of the press does not count as a hold.
        isHolding = isInitiated && !wasPressedThisFrame && !wasReleasedThisFrame;
        if (!isInitiated && wasPressedThisFrame) Begin();
        if (isHolding)
        {
            MeasureDeflection();
            pressDuration += Clock.RealDelta;
            onHold();
        }
        if (isInitiated && wasReleasedThisFrame) End();
        pressEventTriggered = releaseEventTriggered = false;
    }

    void Begin()
    {
        wasTap = false;
        wasStartedThisFrame = isInitiated = true;
        pressStart = Clock.RealTime;
        pressDuration = 0;
        positionInitial = positionCurrent;
        deflectDeltaRelative = deflectDeltaAbsolute = deflectVelocity = deflectVelocityPeak = default;
        onPress();
    }

    void End()
    {
        wasEndedThisFrame = true;
        isInitiated = false;
        // Must precede DetectTap, which reads the distance measured here.
        MeasureDeflection();
        wasTap = DetectTap();
        onRelease();
        if (wasTap) onTap();
        else onDeflect();
    }

    void MeasureDeflection()
    {
        deflectDeltaRelative = positionCurrent - positionLast;
        deflectDeltaAbsolute = positionCurrent - positionInitial;
        deflectVelocityRaw = deflectDeltaRelative / Clock.RealDelta;
        var change = deflectVelocityRaw - deflectVelocity;
        // Limits the change of velocity per frame: a smoothing of 0.1 and a frame of 0.02 s allow
        // 0.2, so a jump from 0 to 1 takes about five frames. Without smoothing, the raw velocity
        // applies at once.
        float maxChange = velocitySmoothing > 0 ? Clock.RealDelta / velocitySmoothing : float.PositiveInfinity;
        deflectVelocity = change.Length() <= maxChange ? deflectVelocityRaw : deflectVelocity + change.Normalized() * maxChange;
        if (deflectVelocity.LengthSquared() > deflectVelocityPeak.LengthSquared()) deflectVelocityPeak = deflectVelocity;
    }

    /// <summary>
    /// Only the distance between start and end counts, so a finger that strays and returns in time
    /// still taps.
    /// </summary>
    public bool DetectTap() => pressDuration < maxTapDuration && deflectDeltaAbsolute.Length() < MathF.Max(maxTapDelta, maxFingerTapDelta);
}
