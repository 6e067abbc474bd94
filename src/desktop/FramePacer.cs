namespace Engine.Desktop;

/// <summary>Decides when the next frame is due, and how much game time it covers. Points in time are in nanoseconds, durations in the game in seconds.</summary>
sealed class FramePacer(ulong time)
{
    /// <summary>Frames per second that the game aims for at most.</summary>
    const float MaxRate = 60;
    /// <summary>A display sets the pace if its rate is below the wanted one multiplied by this: hardly any has exactly 60 frames per second.</summary>
    const float RateTolerance = 1.02f;
    const ulong NanosecondsPerSecond = 1_000_000_000;

    ulong frameStart = time, nextFrame = time;
    float carriedTime;

    /// <summary>Frames per second that the display allows; infinity if that is unknown or unlimited.</summary>
    public float DisplayRate { get; set; } = float.PositiveInfinity;
    static float WantedRate => Devices.Display.FrameRate > 0 ? Math.Min(Devices.Display.FrameRate, MaxRate) : MaxRate;
    bool DisplaySetsPace => DisplayRate < WantedRate * RateTolerance;
    public float Rate => DisplaySetsPace ? DisplayRate : WantedRate;

    /// <summary>Starts a frame, and returns how many seconds have passed since the start of the last one or since <see cref="Restart"/>.</summary>
    public float BeginFrame(ulong time)
    {
        float elapsedTime = (time - frameStart) / (float)NanosecondsPerSecond;
        frameStart = time;
        return elapsedTime;
    }

    /// <summary>Returns the game time of a frame. Displays show frames at even intervals, whatever the clock says: steps that are almost as long as a frame are therefore made exactly as long, and the difference is carried over.</summary>
    public float Smooth(float elapsedTime)
    {
        const float Tolerance = 0.2f;
        carriedTime += elapsedTime;
        float frameDuration = 1 / Rate, step = MathF.Abs(carriedTime - frameDuration) < frameDuration * Tolerance ? frameDuration : MathF.Max(carriedTime, 0);
        carriedTime -= step;
        return step;
    }

    /// <summary>Ignores the time since the last frame, for example after loading a scene.</summary>
    public void Restart(ulong time) => frameStart = nextFrame = time;

    /// <summary>Schedules the next frame, and returns how long to wait for it, in nanoseconds.</summary>
    public ulong GetTimeUntilNextFrame(ulong time)
    {
        const ulong WakeMargin = NanosecondsPerSecond / 2000;
        ulong frameDuration = (ulong)(NanosecondsPerSecond / Rate);
        // If the display sets the pace, presenting a frame waits for it, so the game has to be ready slightly earlier. Otherwise frames follow the clock, unless a frame was far too late.
        nextFrame = DisplaySetsPace ? frameStart + frameDuration - WakeMargin : nextFrame + frameDuration;
        if (nextFrame + frameDuration < time) nextFrame = time;
        return nextFrame > time ? nextFrame - time : 0;
    }
}
