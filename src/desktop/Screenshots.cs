using System.Numerics;

namespace Engine.Desktop;

/// <summary>Runs the game as fast as possible, without a visible window, and saves screenshots.</summary>
public static class Screenshots
{
    /// <summary>Number of frames that are drawn for each screenshot, because some effects build up over several frames.</summary>
    const int DefaultFrames = 6;
    /// <summary>Number of frames for each screenshot if there are cameras that draw over their earlier frames.</summary>
    const int AccumulationFrames = 100;
    static int FrameCount => AccumulatingCameras.Any() ? AccumulationFrames : DefaultFrames;
    /// <summary>Cameras that draw into a texture without clearing it.</summary>
    static IEnumerable<Camera> AccumulatingCameras => Camera.All.Where(c => c.target != null && c.clearMode == ClearMode.Nothing);
    /// <summary>Game time that passes while a screenshot is taken, in seconds.</summary>
    public static float Duration => FrameCount / 60f;

    /// <summary>Runs the scene for some frames, and saves the last one as a PNG file.</summary>
    public static void Take(Window window, string file)
    {
        Stage.RenderBackend = window.Renderer;
        int frameCount = FrameCount;
        // Clear what these cameras have accumulated: the frames since the last screenshot were not drawn, so it would have faded by now.
        var accumulating = AccumulatingCameras.ToList();
        accumulating.ForEach(c => c.clearMode = ClearMode.Colour);
        for (int i = 0; i < frameCount; i++)
        {
            window.Renderer.BeginFrame();
            Stage.Step();
            accumulating.ForEach(c => c.clearMode = ClearMode.Nothing);
        }
        Stage.RenderBackend = null;
        PngFile.Save(file, window.Renderer.Read(), Devices.Display.Width, Devices.Display.Height);
    }

    /// <summary>Runs the game, and taps or saves a screenshot at the given times. Returns false if a screenshot could not be saved.</summary>
    internal static bool Take(Window window, IEnumerable<Options.Action> actions)
    {
        Stage.RenderBackend = null;
        foreach (var action in actions)
        {
            float duration = action.Kind == Options.Kind.Picture ? Duration : 0;
            while (Clock.RealTime < action.Time - duration) Stage.Step();
            if (action.Kind == Options.Kind.Tap) Tap(action.Position);
            else
            {
                try
                {
                    Take(window, action.File);
                }
                catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
                {
                    Log.Error($"{action.File} cannot be written: {failure.Message}");
                    return false;
                }
                Console.WriteLine($"{action.File}: {Stage.SceneName} after {Clock.RealTime:0.0} s");
            }
        }
        return true;
    }

    static void Tap(Vector2 fraction)
    {
        var mouse = Devices.Mouse;
        var position = fraction * new Vector2(Devices.Display.Width, Devices.Display.Height);
        mouse.Delta = position - mouse.Position;
        mouse.Position = position;
        Stage.Step();
        mouse.Left.Set(true);
        Stage.Step();
        mouse.Left.Set(false);
        Stage.Step();
    }
}
