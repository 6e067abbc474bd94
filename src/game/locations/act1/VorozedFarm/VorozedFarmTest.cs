namespace Clv;

/// <summary>Plays the farm's clock again and again, for work on its views.</summary>
public class VorozedFarmTest : VexelBehavior
{
    /// <summary>Highest speed of the clip.</summary>
    const float MaxClockSpeed = 0.2f;

    public bool paused;
    ClipState clock;

    protected override void Start()
    {
        clock = myAnimation["VorozedFarm"];
        clock.Wrap = Wrap.Loop;
        clock.Speed = MaxClockSpeed;
        clock.Enabled = true;
    }

    protected override void LateUpdate()
    {
        float t = clock.NormalizedTime;
        clock.Speed = paused ? 0 : (MaxClockSpeed - 0.18f * MathF.Min(t, 1)) * Lerp.Linear(0.2f, 1, t, 0, 0.2f);
        if (t < 1) return;
        clock.NormalizedTime = 0;
        clock.Speed = MaxClockSpeed;
    }
}
