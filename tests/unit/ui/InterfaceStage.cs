/*
 * Gives UI tests a running scene on a 1920 by 1080 display with a simulated pointer. The
 * constructor sets the display and settings before Begin builds the scene, then runs one frame.
 * The helpers change the state of Devices and step the stage, so the change is handled within a
 * frame. Devices is static and outlives a test, so Dispose releases the button and restores the
 * display size.
 */
using Clv;
using Tests.State;

namespace Tests.UI;

/// <summary>A scene with managers, input, audio and a camera, and methods that move and press the mouse.</summary>
public abstract class InterfaceStage : StoryStage
{
    protected readonly Camera camera;

    protected InterfaceStage()
    {
        Devices.Display.Resize(1920, 1080);
        GameSettings.SetDefaultSettings();
        GameSettings.main.language = "english";
        Begin(addComponents: () =>
        {
            Stage.Find("_Managers", true).Add<InputManager>();
            Stage.Find("_Managers", true).Add<AudioManager>();
            new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
        });
        camera = Camera.Main;
        Devices.Mouse.Position = new Vector2(5, 5);
        Devices.Mouse.Delta = new Vector2(1, 0);
        Stage.Step();
    }

    /// <summary>Moves the mouse to a position on the canvas and runs one frame.</summary>
    protected static void MoveMouseTo(Vector2 position)
    {
        // The delta must be taken before Position is overwritten: from pixel (5, 5) to (105, 5) it
        // is (100, 0), while afterwards it would be zero.
        Devices.Mouse.Delta = Canvas.ToPixel(position) - Devices.Mouse.Position;
        Devices.Mouse.Position = Canvas.ToPixel(position);
        Stage.Step();
    }

    protected static void Press(bool isDown = true)
    {
        Devices.Mouse.Left.Set(isDown);
        Stage.Step();
    }

    /// <summary>Uses a finger, or the mouse at its current position.</summary>
    protected static void PressOnce(Vector2 position, bool byFinger)
    {
        // The finger path leaves the release for the next frame the caller runs; the mouse path
        // ignores the position argument.
        if (byFinger)
        {
            Devices.TouchDown(1, position);
            Stage.Step();
            Devices.TouchUp(1);
        }
        else
        {
            Press();
            Press(false);
        }
    }

    protected static void Click(Vector2 position)
    {
        MoveMouseTo(position);
        Press();
        Press(false);
        Stage.Step();
    }

    protected static Vector2 GetPointOn(Node node, float x = 0.5f, float y = 0.5f)
    {
        // The fractions run from the box's minimum corner: a box at (100, 200) of size (400, 50)
        // gives (300, 225) for the defaults.
        var box = node.Get<Rectangle>().WorldBox;
        return box.Min + box.Size * new Vector2(x, y);
    }

    /// <summary>Records the messages of its tab.</summary>
    protected class TabListener : Behaviour
    {
        public string events = "";
        public void OnModalFocused() => events += "focused ";
        public void OnModalDefocused() => events += "left ";
        public void OnModalSelected() => events += "chosen ";
    }

    public override void Dispose()
    {
        Devices.Mouse.Left.Set(false);
        Devices.Display.Resize(1280, 720);
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
