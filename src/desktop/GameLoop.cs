using System.Runtime.InteropServices;
using Engine.Desktop.Input;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Runs the game in its window, frame by frame, until the player, the game or the system ends it.</summary>
static class GameLoop
{
    /// <summary>A frame that takes this many times as long as planned counts as slow.</summary>
    const float SlowFrameFactor = 1.2f;
    /// <summary>Multisampling is dropped when the count of slow frames reaches this. Each other frame lowers the count by 1.</summary>
    const int MaxSlowFrames = 40;

    public static void Run(Window window, WindowSettings settings)
    {
        using var sound = new SoundDevice();
        SDL_InitSubSystem(SDL.SDL_InitFlags.SDL_INIT_GAMEPAD);
        var input = new InputEvents(window);
        bool isRunning = true;
        Stage.QuitRequested = () => isRunning = false;
        using var interruptHandler = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
        using var terminationHandler = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);

        // Multisampling would make software rendering much slower.
        if (window.Renderer is { HasGpu: false }) window.Renderer.DropMultisampling();
        // No time passes in the game while a scene is entered and its shaders are compiled.
        bool hasEnteredScene = false;
        Stage.SceneEntered += () =>
        {
            window.Renderer?.WarmUp();
            // Meshes and textures of the last scene stay on the GPU until the garbage collector finds that they are no longer used.
            GC.Collect(2, GCCollectionMode.Forced, false);
            hasEnteredScene = true;
        };

        int slowFrames = 0;
        var pacer = new FramePacer(SDL_GetTicksNS());
        while (isRunning)
        {
            // Don't assign the result: a signal may have ended the loop in the meantime.
            if (!input.Read()) isRunning = false;
            window.UpdateSize();
            bool isVisible = window.Renderer != null && !window.IsMinimised;
            Stage.RenderBackend = isVisible ? window.Renderer : null;
            if (isVisible) window.Renderer.BeginFrame();
            pacer.DisplayRate = isVisible ? window.MaxFrameRate : float.PositiveInfinity;
            float elapsedTime = pacer.BeginFrame(SDL_GetTicksNS());
            if (isVisible) slowFrames = elapsedTime * pacer.Rate > SlowFrameFactor ? slowFrames + 1 : Math.Max(slowFrames - 1, 0);
            if (slowFrames == MaxSlowFrames) window.Renderer.DropMultisampling();
            Stage.Step(pacer.Smooth(elapsedTime));
            input.ApplyRequests();
            sound.ReconnectIfLost();
            if (isVisible) window.Present();
            settings.Update(window.Size, window.IsFullScreen, window.FullScreenSize);
            if (hasEnteredScene) pacer.Restart(SDL_GetTicksNS());
            hasEnteredScene = false;
            if (pacer.GetTimeUntilNextFrame(SDL_GetTicksNS()) is > 0 and var remaining) SDL_DelayPrecise(remaining);
        }
        settings.Write();

        void Quit(PosixSignalContext signal)
        {
            signal.Cancel = true;
            isRunning = false;
        }
    }
}
