namespace Clv;

/// <summary>Carries the view round the motorcycle, always the same way: 1 is once round.</summary>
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
        Prepare();
        spin.speed = 0;
    }

    void Prepare()
    {
        spin ??= myAnimation.GetRequiredClip("BreakdownSpin");
        spin.enabled = true;
        spin.weight = 1;
    }

    public void Front() => TurnTo(0.5f);
    public void Back() => TurnTo(0);
    public void VodizuvSide() => TurnTo(0.25f);
    public void DeradoSide() => TurnTo(0.75f);

    void TurnTo(float side)
    {
        float here = Math.Clamp(spinTime - MathF.Floor(spinTime), 0, 1);
        spinTimeTarget = MathF.Truncate(spinTime) + side + (here > side ? 1 : 0);
    }

    public void QuarterTurn() => spinTimeTarget += 0.25f;

    /// <summary>At once; below 0 to where it was going.</summary>
    public void Snap(float time)
    {
        if (time >= 0) spinTimeTarget = time;
        spinTime = spinTimeTarget;
        // A resumed ride begins before this has started.
        Prepare();
        Show();
    }

    protected override void Update()
    {
        spinTime = Maths.AccelerateTowards(spinTime, spinTimeTarget, ref spinTimeVelocity, Acceleration, TopSpeed);
        Show();
    }

    void Show() => spin.normalizedTime = -spinTime;
}
