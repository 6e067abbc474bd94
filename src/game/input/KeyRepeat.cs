namespace Clv;

/// <summary>Repeats a held direction: after half a second at first, then faster and faster.</summary>
sealed class KeyRepeat(float slowDuration, float mediumRate)
{
    /// <summary>Time between two steps at a rate of 1, in seconds.</summary>
    const float Interval = 0.125f;
    /// <summary>Time after which the fastest rate applies, in seconds.</summary>
    const float FastAfter = 2;
    float timeUntilNext, heldTime;
    bool waitsForRelease;

    /// <summary>Ignores the direction until it has been released.</summary>
    public void WaitForRelease() => (waitsForRelease, timeUntilNext, heldTime) = (true, 0, 0);

    public bool Step(bool pressed, bool held)
    {
        if (pressed) timeUntilNext = heldTime = 0;
        if (pressed || !held) waitsForRelease = false;
        if (!held || waitsForRelease) return false;
        heldTime += Clock.RealDelta;
        timeUntilNext = MathF.Max(0, timeUntilNext - Clock.RealDelta);
        if (timeUntilNext > 0) return false;
        timeUntilNext = Interval / (heldTime < slowDuration ? 0.25f : heldTime < FastAfter ? mediumRate : 4);
        return true;
    }
}
