/*
 * Advances time each frame at a rate that follows bpm, which is measured from key presses. Update
 * eases timeFactor towards 60 / bpm before it reads the keys, so a tap changes the rate from the
 * next frame on. First starts a new measurement, Blank restarts only the current interval, and Tap
 * records one.
 */
namespace Clv;

/// <summary>A clock whose tempo is set by pressing the space bar in time.</summary>
public class Tempo : VexelBehavior
{
    /// <summary>Tolerance for the sum of several frame times, which would otherwise round the tempo down.</summary>
    const float Rounding = 0.001f;

    [Singleton] public static Tempo main;

    public int sampleCount = 32;
    public float scale = 1;
    /// <summary>Smoothing time of a change of tempo, in seconds.</summary>
    public float smoothing;
    public float quantization = 1;
    public float bpm = 60;
    public float averageDelta = 0.1f;
    public float time;
    public float timeFactor = 1, timeFactorTarget = 1;
    public int cursor, tapCount;
    public float[] timeDeltas = [];
    public double tapTime;
    float timeFactorVelocity;

    protected override void Create()
    {
        SetSampleCount(sampleCount);
    }

    public void SetSampleCount(int count)
    {
        cursor = 0;
        sampleCount = count;
        timeDeltas = new float[count];
        // Slots without a tap hold the current average, so they do not pull the tempo away when
        // tapCount already exceeds the new length.
        Array.Fill(timeDeltas, averageDelta);
    }

    protected override void Update()
    {
        averageDelta = timeFactorTarget = 60 / bpm;
        timeFactor = Maths.DampedSpring(timeFactor, timeFactorTarget, ref timeFactorVelocity, smoothing);
        time += scale * timeFactor * Clock.RealDelta;
        if (InputHelp.GetKeyDown(Key.C)) First();
        if (InputHelp.GetKeyDown(Key.V)) Blank();
        if (InputHelp.GetKeyDown(Key.Space)) Tap();
    }

    public void First()
    {
        cursor = tapCount = 0;
        Blank();
    }

    public void Blank()
    {
        tapTime = Clock.Time;
        // Moves on even from a whole number: 3.2 becomes 4, and 4 becomes 5.
        time = MathF.Floor(time) + 1;
    }

    public void Tap()
    {
        timeDeltas[cursor] = Clock.Since(tapTime);
        cursor = (cursor + 1) % sampleCount;
        tapCount++;
        // After First, stale slots are left out: 3 taps average only slots 0 to 2.
        int count = Math.Min(sampleCount, tapCount);
        bpm = 60 / Maths.Average(timeDeltas.Take(count));
        tapTime = Clock.Time;
        // Rounds down to a multiple: with a quantization of 5, 123 gives 24.6, then 24, then 120.
        if (quantization > 0) bpm = MathF.Floor(bpm / quantization + Rounding) * quantization;
        averageDelta = 60 / bpm;
        DebugManager.Log($"BPM: {bpm} ({count * 100 / sampleCount}%)");
    }
}
