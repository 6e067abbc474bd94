namespace Clv;

/// <summary>Adjusts the walk cycle to the distance covered, so that the standing foot does not slide, even if the character starts, stops or changes its speed.</summary>
sealed class StrideMatcher
{
    /// <summary>Phase difference between the feet, as a fraction of the cycle.</summary>
    const float Half = 0.5f;
    /// <summary>Phase at which the body passes over the right foot while the left one swings forward.</summary>
    const float Over = 0.267f;
    /// <summary>Number of cycles before the destination at which the stride begins to adapt to the remaining distance.</summary>
    const float Foresight = 2;
    /// <summary>Adjustment of the stride per second when the character starts or stops.</summary>
    const float Lift = 5;
    /// <summary>The same while the character walks.</summary>
    const float Change = 1;
    /// <summary>Shorter strides don't advance the walk cycle.</summary>
    const float Shortest = 0.02f;

    bool lifts;

    /// <summary>Current length of the stride, from 0 to 1.</summary>
    public float Share { get; private set; }

    /// <summary>Returns the phase at which the walk starts with the given foot.</summary>
    public static float First(bool left) => left ? Over : Over + Half;

    public void SetOff(float share) => (Share, lifts) = (share, true);
    public void Stop() => Share = 0;

    /// <summary>Returns the next phase of the cycle. <paramref name="way"/> is the distance covered in this frame and <paramref name="left"/> the remaining one, both in cycles. <paramref name="most"/> is the longest stride at the current speed.</summary>
    public float Next(float phase, float way, float left, float most)
    {
        float over = MathF.Round((phase - Over) / Half) * Half + Over;
        if (left == 0)
        {
            // A character that stops between two steps brings its feet together.
            Share = Motion.MoveTowards(Share, 0, Lift * Clock.Delta);
            return Motion.MoveTowards(phase, over, Clock.Delta);
        }
        float ahead = (phase - over) * Share + way, wanted = MathF.Min(Fitting(left, phase), most);
        Share = Motion.MoveTowards(Share, wanted, (lifts ? Lift : Change) * Clock.Delta);
        lifts &= Share < wanted;
        return Share > Shortest ? over + Math.Clamp(ahead / Share, -Half, Half) : phase;
    }

    /// <summary>Returns the longest stride with which the path ends over one foot, so that the other one only has to be put down.</summary>
    static float Fitting(float left, float phase)
    {
        if (left > Foresight) return 1;
        float end = Over - phase % Half;
        while (end < left || end <= 0) end += Half;
        return left / end;
    }
}
