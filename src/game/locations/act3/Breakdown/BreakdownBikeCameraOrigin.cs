namespace Clv;

/// <summary>Turns the camera around the motorcycle. Times count full turns.</summary>
public class BreakdownBikeCameraOrigin : VexelBehavior
{
    const float Acceleration = 0.025f, TopSpeed = 0.025f;

    public static BreakdownBikeCameraOrigin main;
    public ClipState spin;
    public float spinTime, spinTimeTarget;
    float spinTimeVelocity;

    protected override void Create() => main = this;

    protected override void Start()
    {
        EnableSpinClip();
        spin.Speed = 0;
    }

    void EnableSpinClip()
    {
        spin ??= myAnimation.GetRequiredClip("BreakdownSpin");
        spin.Enabled = true;
        spin.Weight = 1;
    }

    public void Front() => TurnTo(0.5f);
    public void Back() => TurnTo(0);
    public void VodizuvSide() => TurnTo(0.25f);
    public void DeradoSide() => TurnTo(0.75f);

    void TurnTo(float side)
    {
        float currentSide = Math.Clamp(spinTime - MathF.Floor(spinTime), 0, 1);
        spinTimeTarget = MathF.Truncate(spinTime) + side + (currentSide > side ? 1 : 0);
    }

    public void QuarterTurn() => spinTimeTarget += 0.25f;

    /// <summary>Jumps to a position without animation, or to the current target if <paramref name="time"/> is negative.</summary>
    public void Snap(float time)
    {
        if (time >= 0) spinTimeTarget = time;
        spinTime = spinTimeTarget;
        // A resumed second ride calls this before Start.
        EnableSpinClip();
        ApplySpin();
    }

    protected override void Update()
    {
        spinTime = Maths.AccelerateTowards(spinTime, spinTimeTarget, ref spinTimeVelocity, Acceleration, TopSpeed);
        ApplySpin();
    }

    void ApplySpin() => spin.NormalizedTime = -spinTime;
}
