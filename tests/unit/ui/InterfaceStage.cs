using Clv;
using Tests.State;

namespace Tests.UI;

/// <summary>A scene with all managers that the interface needs, and methods that act as its pointer.</summary>
public abstract class InterfaceStage : StoryStage
{
    protected readonly Camera camera;

    protected InterfaceStage()
    {
        Devices.Display.Resize(1920, 1080);
        GameSettings.SetDefaultSettings();
        GameSettings.main.language = "english";
        Begin(more: () =>
        {
            Stage.Find("_Managers", true).Add<InputManager>();
            Stage.Find("_Managers", true).Add<AudioManager>();
            new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
        });
        camera = Camera.Main;
        Devices.Mouse.position = new Vector2(5, 5);
        Devices.Mouse.delta = new Vector2(1, 0);
        Stage.Step();
    }

    /// <summary>Moves the mouse to a position on the canvas and runs one frame.</summary>
    protected static void Point(Vector2 place)
    {
        Devices.Mouse.delta = Canvas.ToPixel(place) - Devices.Mouse.position;
        Devices.Mouse.position = Canvas.ToPixel(place);
        Stage.Step();
    }

    protected static void Press(bool down = true)
    {
        Devices.Mouse.left.Set(down);
        Stage.Step();
    }

    /// <summary>Uses a finger, or the mouse at its current position.</summary>
    protected static void PressOnce(Vector2 place, bool byFinger)
    {
        if (byFinger)
        {
            Devices.TouchDown(1, place);
            Stage.Step();
            Devices.TouchUp(1);
        }
        else
        {
            Press();
            Press(false);
        }
    }

    protected static void Click(Vector2 place)
    {
        Point(place);
        Press();
        Press(false);
        Stage.Step();
    }

    protected static Vector2 Place(Node node, float x = 0.5f, float y = 0.5f)
    {
        var box = node.Get<Rectangle>().WorldBox;
        return box.Min + box.Size * new Vector2(x, y);
    }

    /// <summary>Records the messages of its tab.</summary>
    protected class Lift : Behaviour
    {
        public string heard = "";
        public void OnModalFocused() => heard += "focused ";
        public void OnModalDefocused() => heard += "left ";
        public void OnModalSelected() => heard += "chosen ";
    }

    public override void Dispose()
    {
        Devices.Mouse.left.Set(false);
        Devices.Display.Resize(1280, 720);
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
