namespace Clv;

/// <summary>Repeats a held direction or key: after half a second at first, then faster and faster.</summary>
sealed class KeyRepeat(float slowDuration, float mediumRate)
{
    /// <summary>Time between two steps at a rate of 1, in seconds.</summary>
    const float Interval = 0.125f;
    /// <summary>Time after which the fastest rate applies, in seconds.</summary>
    const float FastRateDelay = 2;
    float timeUntilNext, heldDuration;
    bool waitsForRelease;

    /// <summary>Ignores held directions until the next press.</summary>
    public void WaitForRelease() => (waitsForRelease, timeUntilNext, heldDuration) = (true, 0, 0);

    public bool Step(bool isPressed, bool isHeld)
    {
        if (isPressed) timeUntilNext = heldDuration = 0;
        if (isPressed || !isHeld) waitsForRelease = false;
        if (!isHeld || waitsForRelease) return false;
        heldDuration += Clock.RealDelta;
        timeUntilNext = MathF.Max(0, timeUntilNext - Clock.RealDelta);
        if (timeUntilNext > 0) return false;
        timeUntilNext = Interval / (heldDuration < slowDuration ? 0.25f : heldDuration < FastRateDelay ? mediumRate : 4);
        return true;
    }
}
