namespace Clv;

/// <summary>For a while the beam is that uneasy.</summary>
public class ZaveriNoiseSetting
{
    public float level, scale, speed;
    /// <summary>Seconds.</summary>
    public float minDuration, maxDuration;
}

/// <summary>Leads a broken machine from one kind of unrest to the next.</summary>
public class ZaveriNoiseSequencer : VexelBehavior
{
    public bool randomize;
    public ZaveriNoiseSetting[] sequence = [];
    public ZaveriNoiseSetting activeSetting;
    public int cursor;
    public float timeout;

    protected override void Start()
    {
        cursor = 0;
        timeout = 0;
    }

    protected override void Update()
    {
        if (!ZaveriSimulation.main.glitched || sequence.Length == 0) return;
        timeout = TimeUtils.CountDown(timeout);
        if (timeout > 0) return;
        cursor = randomize ? SharedRandom.Range(0, sequence.Length) : (cursor + 1) % sequence.Length;
        activeSetting = sequence[cursor];
        ZaveriNoise.main.SetLevel(activeSetting.level);
        ZaveriNoise.main.SetScale(activeSetting.scale);
        ZaveriNoise.main.SetSpeed(activeSetting.speed);
        timeout = SharedRandom.Range(activeSetting.minDuration, activeSetting.maxDuration);
    }
}
