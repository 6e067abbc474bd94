/*
 * While the simulation is glitched, Update counts down the time of the active setting, then picks
 * the next one and hands its three values to ZaveriNoise. Outside the glitched state the countdown
 * stands still and resumes later where it stopped.
 */
namespace Clv;

/// <summary>A level of noise that lasts for a random time.</summary>
public class ZaveriNoiseSetting
{
    public float level, scale, speed;
    /// <summary>In seconds.</summary>
    public float minDuration, maxDuration;
}

/// <summary>Switches the noise of the broken machine between several settings.</summary>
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
        // In sequence the modulo leads from the last entry back to index 0; a random pick may
        // repeat the current one.
        cursor = randomize ? SharedRandom.Range(0, sequence.Length) : (cursor + 1) % sequence.Length;
        activeSetting = sequence[cursor];
        // SetLevel also resets the peaks, so a level above the glitch threshold starts a new peak
        // at once.
        ZaveriNoise.main.SetLevel(activeSetting.level);
        ZaveriNoise.main.SetScale(activeSetting.scale);
        ZaveriNoise.main.SetSpeed(activeSetting.speed);
        timeout = SharedRandom.Range(activeSetting.minDuration, activeSetting.maxDuration);
    }
}
