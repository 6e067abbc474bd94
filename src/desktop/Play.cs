using System.Runtime.InteropServices;
using Engine.Desktop.Input;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The game in its window, frame after frame, until somebody closes it.</summary>
static class Play
{
    const int FastestRate = 60;
    // Frames a fifth too long for most of a second: the machine is too slow for smooth edges.
    const float TooLong = 1.2f;
    const int SlowFrames = 40;

    static int Rate => Devices.Display.FrameRate > 0 ? Math.Min(Devices.Display.FrameRate, FastestRate) : FastestRate;

    public static void Run(Window window, WindowMemory memory)
    {
        using var sound = new SoundDevice();
        SDL_InitSubSystem(SDL.SDL_InitFlags.SDL_INIT_GAMEPAD);
        var hands = new Hands(window);
        bool open = true;
        Stage.QuitRequested = () => open = false;
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);

        // Smooth edges would take it three times as long.
        if (window.Painter is { HasCard: false }) window.Painter.Hurry();
        // Shaders are made while a scene is loaded. No time passes in the game meanwhile.
        bool entered = false;
        Stage.SceneEntered += () =>
        {
            window.Painter?.Rehearse();
            // What the last scene has drawn stays on the card until the collector finds that nobody needs it.
            GC.Collect(2, GCCollectionMode.Forced, false);
            entered = true;
        };

        int slow = 0;
        float owed = 0;
        ulong last = SDL_GetTicksNS();
        while (open)
        {
            // Somebody else may end the game meanwhile.
            if (!hands.Read()) open = false;
            window.TakeSize();
            bool seen = window.Painter != null && !window.IsMinimised;
            Stage.Painter = seen ? window.Painter : null;
            if (seen) window.Painter.Begin();
            ulong now = SDL_GetTicksNS();
            float passed = (now - last) / 1e9f;
            last = now;
            if (seen) slow = passed * Rate > TooLong ? slow + 1 : Math.Max(slow - 1, 0);
            if (slow == SlowFrames) window.Painter.Hurry();
            Stage.Step(Even(passed, ref owed));
            hands.Answer();
            sound.StayConnected();
            if (seen) window.Show();
            memory.Note(window.Size, window.IsFullScreen);
            if (entered) last = SDL_GetTicksNS();
            entered = false;
            WaitForNext(last);
        }
        memory.Write();

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            open = false;
        }
    }

    /// <summary>Displays show frames evenly, whatever the clock says about each: steps that are almost right are made right, and the rest is kept.</summary>
    static float Even(float passed, ref float owed)
    {
        const float AlmostRight = 0.2f;
        owed += passed;
        float frame = 1f / Rate, step = MathF.Abs(owed - frame) < frame * AlmostRight ? frame : MathF.Max(owed, 0);
        owed -= step;
        return step;
    }

    /// <summary>Displays may be faster than the game should run. A little less than a frame, so that slower ones set the pace themselves.</summary>
    static void WaitForNext(ulong begun)
    {
        ulong frame = 1_000_000_000UL / (ulong)Rate - 500_000, spent = SDL_GetTicksNS() - begun;
        if (spent < frame) SDL_DelayPrecise(frame - spent);
    }
}
