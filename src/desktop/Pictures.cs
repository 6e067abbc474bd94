using Engine;

namespace Desktop;

/// <summary>Plays without a visible window as fast as it can, and writes down what is seen.</summary>
static class Pictures
{
    // Some pictures build up over several frames, so the last few before each are drawn.
    const float DrawnBefore = 0.2f;

    public static void Take(Window window, IEnumerable<Options.Action> actions)
    {
        foreach (var action in actions)
        {
            bool picture = action.Kind == Options.Kind.Picture;
            while (Clock.RealTime < action.Time) Step(window, picture && action.Time - Clock.RealTime < DrawnBefore);
            if (picture)
            {
                Step(window, true);
                PictureFile.Save(action.File, window.Painter.Read(), Devices.Display.Width, Devices.Display.Height);
                Log.Info($"{action.File}: {Stage.SceneName} after {Clock.RealTime:0.0} s");
            }
            else Tap(window, action);
        }
    }

    static void Step(Window window, bool draws)
    {
        Stage.Painter = draws ? window.Painter : null;
        if (draws) window.Painter.Begin();
        Stage.Step();
    }

    static void Tap(Window window, Options.Action tap)
    {
        var mouse = Devices.Mouse;
        var place = tap.Place * new System.Numerics.Vector2(Devices.Display.Width, Devices.Display.Height);
        mouse.delta = place - mouse.position;
        mouse.position = place;
        Step(window, false);
        mouse.left.Set(true);
        Step(window, false);
        mouse.left.Set(false);
        Step(window, false);
    }
}
