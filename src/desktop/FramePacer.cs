namespace Engine.Desktop;

/// <summary>When the next frame is due, and how much time passes in the game until then. Times are in nanoseconds.</summary>
sealed class FramePacer(ulong now)
{
    const float FastestRate = 60;
    // Hardly any display has exactly 60 frames a second.
    const float AboutAsFast = 1.02f;
    const ulong Second = 1_000_000_000;

    ulong begun = now, due = now;
    float owed;

    /// <summary>Frames a second that the display lets through, when the game waits for it.</summary>
    public float DisplayRate { get; set; } = float.PositiveInfinity;
    static float WantedRate => Devices.Display.FrameRate > 0 ? Math.Min(Devices.Display.FrameRate, FastestRate) : FastestRate;
    bool DisplayLeads => DisplayRate < WantedRate * AboutAsFast;
    public float Rate => DisplayLeads ? DisplayRate : WantedRate;

    /// <summary>Begins a frame and tells how many seconds have passed since the last one began.</summary>
    public float BeginFrame(ulong now)
    {
        float passed = (now - begun) / (float)Second;
        begun = now;
        return passed;
    }

    /// <summary>Displays show frames evenly, whatever the clock says about each: steps that are almost right are made right, and the rest is kept.</summary>
    public float Smooth(float passed)
    {
        const float AlmostRight = 0.2f;
        owed += passed;
        float frame = 1 / Rate, step = MathF.Abs(owed - frame) < frame * AlmostRight ? frame : MathF.Max(owed, 0);
        owed -= step;
        return step;
    }

    /// <summary>As if the last frame had begun only now.</summary>
    public void Forget(ulong now) => begun = due = now;

    /// <summary>How long to wait for the next frame.</summary>
    public ulong TimeUntilNextFrame(ulong now)
    {
        const ulong Early = Second / 2000;
        ulong frame = (ulong)(Second / Rate);
        // A display that leads wakes the game by itself, and must not be missed. Otherwise frames follow the clock, unless one was far too late.
        due = DisplayLeads ? begun + frame - Early : due + frame;
        if (due + frame < now) due = now;
        return due > now ? due - now : 0;
    }
}
