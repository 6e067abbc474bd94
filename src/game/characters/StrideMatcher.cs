namespace Clv;

/// <summary>Lets the walk go on as the way does, so that the foot that stands stays where it is: also of whoever sets off, changes his pace or comes to rest.</summary>
sealed class StrideMatcher
{
    /// <summary>Shares of a round: from one foot to the other, and where the body passes over the right one while the left one swings.</summary>
    const float Half = 0.5f, Over = 0.267f;
    /// <summary>So many rounds before the end the strides begin to fit the way.</summary>
    const float Foresight = 2;
    /// <summary>Of a whole stride in a second: when a foot is lifted from standing or put down for good, and on the way.</summary>
    const float Lift = 5, Change = 1;
    const float Shortest = 0.02f;

    bool lifts;

    /// <summary>How much of a whole stride one sees.</summary>
    public float Share { get; private set; }

    /// <summary>Where in the round the walk begins when that foot is lifted first.</summary>
    public static float First(bool left) => left ? Over : Over + Half;

    public void SetOff(float share) => (Share, lifts) = (share, true);
    public void Stop() => Share = 0;

    /// <summary>The next moment of the round, after so much of the way in this frame and with so much left to the end, both in rounds; "most" is the longest stride that the pace allows.</summary>
    public float Next(float phase, float way, float left, float most)
    {
        float over = MathF.Round((phase - Over) / Half) * Half + Over;
        if (left == 0)
        {
            // Whoever had to stop between two steps draws the other foot up.
            Share = Motion.MoveTowards(Share, 0, Lift * Clock.Delta);
            return Motion.MoveTowards(phase, over, Clock.Delta);
        }
        float ahead = (phase - over) * Share + way, wanted = MathF.Min(Fitting(left, phase), most);
        Share = Motion.MoveTowards(Share, wanted, (lifts ? Lift : Change) * Clock.Delta);
        lifts &= Share < wanted;
        return Share > Shortest ? over + Math.Clamp(ahead / Share, -Half, Half) : phase;
    }

    /// <summary>The longest stride with which the way ends over a foot, so that the other one only has to be put down.</summary>
    static float Fitting(float left, float phase)
    {
        if (left > Foresight) return 1;
        float end = Over - phase % Half;
        while (end < left || end <= 0) end += Half;
        return left / end;
    }
}
