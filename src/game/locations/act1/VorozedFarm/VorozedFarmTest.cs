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
        clock.wrap = Wrap.Loop;
        clock.speed = MaxClockSpeed;
        clock.enabled = true;
    }

    protected override void LateUpdate()
    {
        float t = clock.normalizedTime;
        clock.speed = paused ? 0 : (MaxClockSpeed - 0.18f * MathF.Min(t, 1)) * Lerp.Linear(0.2f, 1, t, 0, 0.2f);
        if (t < 1) return;
        clock.normalizedTime = 0;
        clock.speed = MaxClockSpeed;
    }
}
