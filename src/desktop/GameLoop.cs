using System.Runtime.InteropServices;
using Engine.Desktop.Input;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Runs the game in its window, frame by frame, until it is closed.</summary>
static class GameLoop
{
    // A frame that takes this many times as long as planned counts as slow.
    const float TooLong = 1.2f;
    /// <summary>With this many more slow frames than others, the machine is too slow for multisampling.</summary>
    const int SlowFrames = 40;

    public static void Run(Window window, WindowSettings memory)
    {
        using var sound = new SoundDevice();
        SDL_InitSubSystem(SDL.SDL_InitFlags.SDL_INIT_GAMEPAD);
        var input = new InputEvents(window);
        bool open = true;
        Stage.QuitRequested = () => open = false;
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);

        // Software rendering takes three times as long with multisampling.
        if (window.Renderer is { HasGpu: false }) window.Renderer.DropMultisampling();
        // Shaders are compiled while a scene is loaded. No time passes in the game meanwhile.
        bool entered = false;
        Stage.SceneEntered += () =>
        {
            window.Renderer?.WarmUp();
            // GPU resources of the last scene are released only when the garbage collector finds that they are no longer used.
            GC.Collect(2, GCCollectionMode.Forced, false);
            entered = true;
        };

        int slow = 0;
        var pace = new FramePacer(SDL_GetTicksNS());
        while (open)
        {
            // Don't assign the result: a signal or the game itself may have ended the loop already.
            if (!input.Read()) open = false;
            window.TakeSize();
            bool seen = window.Renderer != null && !window.IsMinimised;
            Stage.RenderBackend = seen ? window.Renderer : null;
            if (seen) window.Renderer.BeginFrame();
            pace.DisplayRate = seen ? window.FastestRate : float.PositiveInfinity;
            float passed = pace.BeginFrame(SDL_GetTicksNS());
            if (seen) slow = passed * pace.Rate > TooLong ? slow + 1 : Math.Max(slow - 1, 0);
            if (slow == SlowFrames) window.Renderer.DropMultisampling();
            Stage.Step(pace.Smooth(passed));
            input.ApplyRequests();
            sound.StayConnected();
            if (seen) window.Present();
            memory.Update(window.Size, window.IsFullScreen, window.FullScreenSize);
            if (entered) pace.Forget(SDL_GetTicksNS());
            entered = false;
            if (pace.TimeUntilNextFrame(SDL_GetTicksNS()) is > 0 and var left) SDL_DelayPrecise(left);
        }
        memory.Write();

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            open = false;
        }
    }
}
