namespace Clv;

/// <summary>Repeats a held direction: after half a second at first, then faster and faster.</summary>
sealed class KeyRepeat(float slowSeconds, float rate)
{
    /// <summary>Time between two steps at a rate of 1, in seconds.</summary>
    const float Interval = 0.125f;
    /// <summary>Time after which the fastest rate applies, in seconds.</summary>
    const float FastAfterSeconds = 2;
    float untilNext, heldSeconds;
    bool isSpent;

    /// <summary>Ignores the direction until it has been released.</summary>
    public void Spend() => (isSpent, untilNext, heldSeconds) = (true, 0, 0);

    public bool Step(bool pressed, bool held)
    {
        if (pressed) untilNext = heldSeconds = 0;
        if (pressed || !held) isSpent = false;
        if (!held || isSpent) return false;
        heldSeconds += Clock.RealDelta;
        untilNext = MathF.Max(0, untilNext - Clock.RealDelta);
        if (untilNext > 0) return false;
        untilNext = Interval / (heldSeconds < slowSeconds ? 0.25f : heldSeconds < FastAfterSeconds ? rate : 4);
        return true;
    }
}
