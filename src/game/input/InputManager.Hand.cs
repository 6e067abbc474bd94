namespace Clv;

// The pointer that is seen: the system's own, or a drawn hand that scripts move.
public partial class InputManager
{
    /// <summary>Where a hand of 32 pixels is drawn, from the point that it shows.</summary>
    public static Vector2 baseFakeCursorHotspot = new(-14, -24);

    /// <summary>Where the picture's pixels are very small, each of the hand's takes two.</summary>
    public static int cursorScale => View.height >= 1400 ? 2 : 1;

    public bool fakeCursor, fakeCursorPressed;
    /// <summary>0 to 1 across and up the picture.</summary>
    public Vector2 fakeCursorPosition = new(0.5f);
    public Texture cursorHover, cursorClick;
    public Vector2 fakeCursorHotspot = baseFakeCursorHotspot;

    /// <summary>The player has a pointer, and nobody hides it.</summary>
    public bool showsPointer => focused && Cursor.enabled && (escaped || !(Cursor.locked || Cursor.hide || Cursor.anchored));

    /// <summary>What scripts move points at everything that the mouse could, and presses it.</summary>
    void LendHand()
    {
        if (escaped || !fakeCursor && !Cursor.automated)
        {
            Devices.ScriptedMouse = null;
            return;
        }
        var hand = Devices.ScriptedMouse ??= new MouseState();
        var place = (fakeCursor ? fakeCursorPosition : Cursor.position) * new Vector2(Devices.Display.Width, Devices.Display.Height);
        hand.delta = place - hand.position;
        hand.position = place;
        hand.left.Set(fakeCursor ? fakeCursorPressed : Cursor.down);
    }

    public void LoadCursorImages()
    {
        int size = GraphicsManager.pixelFactor * cursorScale;
        cursorHover = Resources.Find<Texture>($"HandRegularHover_P{size}", false);
        cursorClick = Resources.Find<Texture>($"HandRegularClick_P{size}", false);
        if (cursorHover != null) fakeCursorHotspot = baseFakeCursorHotspot * (cursorHover.width / 32);
    }

    public void OnResolutionChanged() => LoadCursorImages();

    protected override void DrawOnTop()
    {
        var screen = new Vector2(Devices.Display.Width, Devices.Display.Height);
        if (showTap && InputHelp.GetMouseButtonDown(0)) Tap.Ping(Devices.Mouse.position / screen);

        // Developers hide the screen layer to see the scene alone.
        bool sceneOnly = DebugManager.Debug && ScreenLayer.main.Exists() && !ScreenLayer.main.enabled;
        Devices.Cursor.visible = (showsPointer ? !PseudoCursor.replacesSystemCursor : !focused) && !sceneOnly;
        Devices.Cursor.locked = Cursor.anchored && !escaped;

        if (!fakeCursor || escaped) return;
        Cursor.down = fakeCursorPressed;
        var image = fakeCursorPressed ? cursorClick : cursorHover;
        if (image == null) return;
        var corner = fakeCursorPosition * screen + fakeCursorHotspot;
        Immediate.Draw(image, new Rect(corner.X, corner.Y, image.width, image.height), Colour.White);
    }
}
