namespace Engine;

/// <summary>The time of the current frame. A game may stay open for a week, so points in time are doubles; floats are only precise enough for durations.</summary>
public static class Clock
{
    /// <summary>Scaled seconds since the start, at the beginning of this frame.</summary>
    public static double Time { get; internal set; }
    /// <summary><see cref="RealDelta"/> in scaled time. 0 only while <see cref="Scale"/> is 0.</summary>
    public static float Delta { get; internal set; }
    public static double RealTime { get; internal set; }
    /// <summary>Seconds since the previous frame, at most 0.25. Never 0, so that speeds can be calculated from it.</summary>
    public static float RealDelta { get; internal set; } = 1f / 60;
    public static float Scale { get; set; } = 1;
    /// <summary>Length of a physics step in seconds.</summary>
    public const float Step = 0.02f;
    /// <summary>Number of the frame. It never repeats while the program runs.</summary>
    public static int Frame { get; internal set; }

    /// <summary>Returns the scaled seconds since an earlier <see cref="Time"/>.</summary>
    public static float Since(double time) => (float)(Time - time);

    /// <summary>Returns the position in an endless cycle that advances by <paramref name="speed"/> per second and restarts at <paramref name="period"/>. By default an angle in degrees.</summary>
    public static float Cycle(float speed, float period = 360) => (float)(Time * speed % period);

    /// <summary>Advances the time as if the game had been open for this long. For tests.</summary>
    public static void SkipAhead(double seconds) => (Time, RealTime) = (Time + seconds, RealTime + seconds);

    internal static void Reset()
    {
        Time = RealTime = 0;
        Delta = RealDelta = 1f / 60;
        Scale = 1;
    }
}
