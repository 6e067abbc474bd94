namespace Engine;

/// <summary>The time of the frame that is being played.</summary>
public static class Clock
{
    /// <summary>Scaled seconds since the start, as of this frame's beginning.</summary>
    public static float Time { get; internal set; }
    /// <summary>Scaled seconds since the last frame: 0 only while the scale is 0.</summary>
    public static float Delta { get; internal set; }
    public static float RealTime { get; internal set; }
    /// <summary>Never 0, so that speeds can be taken from it.</summary>
    public static float RealDelta { get; internal set; } = 1f / 60;
    public static float Scale { get; set; } = 1;
    /// <summary>Length of one physics step.</summary>
    public const float Step = 0.02f;
    /// <summary>Scaled time of the last physics step.</summary>
    public static float StepTime { get; internal set; }
    /// <summary>No two frames of a run have the same number.</summary>
    public static int Frame { get; internal set; }
    public static bool InPhysicsStep { get; internal set; }

    internal static void Reset()
    {
        Time = RealTime = StepTime = 0;
        Delta = RealDelta = 1f / 60;
        Scale = 1;
    }
}
