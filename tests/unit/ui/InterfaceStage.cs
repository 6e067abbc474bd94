using Clv;
using Tests.State;

namespace Tests.UI;

/// <summary>A scene with everything that the interface stands on, and a pointer to try it with.</summary>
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

    /// <summary>Moves the mouse to a place on the canvas and lets the game see it.</summary>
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

    /// <summary>With a finger, or with the mouse, which is there already.</summary>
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

    /// <summary>Hears what becomes of its sign.</summary>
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
