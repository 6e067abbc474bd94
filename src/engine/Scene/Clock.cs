namespace Engine;

/// <summary>The time of the frame that is being played. A game may stay open for a week: times are doubles, only spans fit into a float.</summary>
public static class Clock
{
    /// <summary>Scaled seconds since the start, as of this frame's beginning.</summary>
    public static double Time { get; internal set; }
    /// <summary>Scaled seconds since the last frame: 0 only while the scale is 0.</summary>
    public static float Delta { get; internal set; }
    public static double RealTime { get; internal set; }
    /// <summary>Never 0, so that speeds can be taken from it.</summary>
    public static float RealDelta { get; internal set; } = 1f / 60;
    public static float Scale { get; set; } = 1;
    /// <summary>Length of one physics step.</summary>
    public const float Step = 0.02f;
    /// <summary>No two frames of a run have the same number.</summary>
    public static int Frame { get; internal set; }

    /// <summary>Scaled seconds since an earlier time.</summary>
    public static float Since(double time) => (float)(Time - time);

    /// <summary>Where something is by now that goes round for ever at this speed: in degrees, or in parts of another <paramref name="round"/>.</summary>
    public static float Cycle(float speed, float round = 360) => (float)(Time * speed % round);

    /// <summary>As if the game had stood open for so long. For tests.</summary>
    public static void SkipAhead(double seconds) => (Time, RealTime) = (Time + seconds, RealTime + seconds);

    internal static void Reset()
    {
        Time = RealTime = 0;
        Delta = RealDelta = 1f / 60;
        Scale = 1;
    }
}
