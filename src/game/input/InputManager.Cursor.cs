namespace Clv;

// The visible pointer: the system's own, or a drawn cursor that the game moves.
public partial class InputManager
{
    /// <summary>Offset of a cursor image of 32 pixels from the position that it points to.</summary>
    public static Vector2 baseFakeCursorHotspot = new(-14, -24);

    /// <summary>The drawn cursor is twice as large on screens with many pixels.</summary>
    public static int CursorScale => View.height >= 1400 ? 2 : 1;

    public bool fakeCursor, fakeCursorPressed;
    /// <summary>In viewport coordinates, from 0 to 1.</summary>
    public Vector2 fakeCursorPosition = new(0.5f);
    public Texture cursorHover, cursorClick;
    public Vector2 fakeCursorHotspot = baseFakeCursorHotspot;

    /// <summary>Whether the mouse pointer is available and not hidden.</summary>
    public bool ShowsPointer => focused && Cursor.enabled && (escaped || !(Cursor.locked || Cursor.hide || Cursor.anchored));

    /// <summary>Reports the automated pointer or the drawn cursor as a mouse, see <see cref="Devices.ScriptedMouse"/>.</summary>
    void UpdateScriptedMouse()
    {
        if (escaped || !fakeCursor && !Cursor.automated)
        {
            Devices.ScriptedMouse = null;
            return;
        }
        var mouse = Devices.ScriptedMouse ??= new MouseState();
        var position = (fakeCursor ? fakeCursorPosition : Cursor.position) * new Vector2(Devices.Display.Width, Devices.Display.Height);
        mouse.Delta = position - mouse.Position;
        mouse.Position = position;
        mouse.Left.Set(fakeCursor ? fakeCursorPressed : Cursor.down);
    }

    public void LoadCursorImages()
    {
        int size = GraphicsManager.pixelFactor * CursorScale;
        cursorHover = Resources.Find<Texture>($"HandRegularHover_P{size}", false);
        cursorClick = Resources.Find<Texture>($"HandRegularClick_P{size}", false);
        if (cursorHover != null) fakeCursorHotspot = baseFakeCursorHotspot * (cursorHover.Width / 32);
    }

    public void OnResolutionChanged() => LoadCursorImages();

    protected override void DrawOnTop()
    {
        var screen = new Vector2(Devices.Display.Width, Devices.Display.Height);
        if (showTap && InputHelp.GetMouseButtonDown(0)) Tap.Ping(Devices.Mouse.Position / screen);

        // Developers can hide the screen layer to see only the scene.
        bool isSceneOnly = DebugManager.Debug && ScreenLayer.main.Exists() && !ScreenLayer.main.enabled;
        Devices.Cursor.IsVisible = (ShowsPointer ? !PseudoCursor.ReplacesSystemCursor : !focused) && !isSceneOnly;
        Devices.Cursor.Locked = Cursor.anchored && !escaped;

        if (!fakeCursor || escaped) return;
        Cursor.down = fakeCursorPressed;
        var image = fakeCursorPressed ? cursorClick : cursorHover;
        if (image == null) return;
        var corner = fakeCursorPosition * screen + fakeCursorHotspot;
        Immediate.Draw(image, new Rect(corner.X, corner.Y, image.Width, image.Height), Colour.White);
    }
}
