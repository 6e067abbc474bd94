using System.Text.Json;

namespace Clv;

/// <summary>
/// The developers' free camera, for any scene. F10 switches it on and off. WASD, space and shift move it, the mouse turns it,
/// Tab releases the mouse, Z X C V B select a speed, and Y keeps the height. Ctrl+C and Ctrl+V copy and paste the view.
/// </summary>
[Order(1000)]
public class Wrongler : VexelBehavior
{
    const float NearestClip = 0.01f;
    static readonly (Key key, float speed)[] speeds = [(Key.Z, 0.25f), (Key.X, 0.75f), (Key.C, 1), (Key.V, 3), (Key.B, 8)];

    public static Wrongler main;

    public float moveSpeed = 3, lookSpeed = 1;
    bool usingCursor, floorMode;
    float floorHeight;
    Camera mainCamera;
    View now, before;

    struct View
    {
        public Trs trs;
        public float fieldOfView, near, far;
    }

    public static Wrongler Toggle()
    {
        if (!main.Exists())
        {
            Install().Activate();
            return main;
        }
        main.Deactivate();
        main.node.Destroy();
        return main = null;
    }

    public static Wrongler Install() => main.Exists() ? main : new Node("_Wrongler").Add<Wrongler>();

    protected override void Create() => main = this;

    public void Activate()
    {
        enabled = usingCursor = true;
        mainCamera = Camera.Main;
        now = before = new View { trs = mainCamera.node.Capture(), fieldOfView = mainCamera.fieldOfView, near = mainCamera.near, far = mainCamera.far };
    }

    public void Deactivate()
    {
        enabled = usingCursor = false;
        ReleaseCursor();
        Show(before);
    }

    static void ReleaseCursor() => Cursor.hide = Cursor.anchored = Cursor.automated = Cursor.down = Cursor.locked = false;

    void Show(View view)
    {
        if (!mainCamera.Exists()) return;
        mainCamera.fieldOfView = view.fieldOfView;
        mainCamera.near = view.near;
        mainCamera.far = view.far;
        mainCamera.node.Position = view.trs.position;
        mainCamera.node.Rotation = view.trs.rotation;
    }

    protected override void LateUpdate()
    {
        if (!mainCamera.Exists()) return;
        Show(now);
        if (InputHelp.GetKeyDown(Key.Tab)) usingCursor = !usingCursor;
        bool control = InputHelp.GetKey(Key.LeftControl);
        if (control && InputHelp.GetKeyDown(Key.C)) Devices.WriteClipboard(Serialize());
        if (control && InputHelp.GetKeyDown(Key.V) && !Deserialize(Devices.ReadClipboard())) return;
        if (InputHelp.GetKey(Key.A) || InputHelp.GetKey(Key.W) || InputHelp.GetKey(Key.S) || InputHelp.GetKey(Key.D)) usingCursor = true;
        else if (!usingCursor) ReleaseCursor();
        if (!control) ReadSwitches();

        if (InputManager.main.OrNull()?.escaped == true || GameStateManager.paused || DialogManager.main.OrNull()?.dialogRunning == true)
        {
            if (Cursor.anchored) ReleaseCursor();
            return;
        }
        if (usingCursor) HoldCursor();
        if (usingCursor) Look();
        Scroll(control);
        Move();
        Clip();
        if (floorMode) now.trs.position = now.trs.position with { Y = floorHeight };
        DebugUtils.Set("WRONGLER", FormattableString.Invariant(
            $"FOV:{now.fieldOfView:0.0} NEAR:{now.near:0.0} FAR:{now.far:0.0} SPEED:{moveSpeed:0.0} CAM:{mainCamera.node.Path}{(floorMode ? " (FLOOR MODE)" : "")}"));
    }

    void ReadSwitches()
    {
        foreach (var (key, speed) in speeds)
            if (InputHelp.GetKeyDown(key)) moveSpeed = speed;
        if (!InputHelp.GetKeyDown(Key.Y)) return;
        floorMode = !floorMode;
        if (floorMode) floorHeight = now.trs.position.Y;
    }

    static void HoldCursor()
    {
        Cursor.hide = Cursor.anchored = Cursor.automated = true;
        Cursor.down = InputHelp.GetMouseButton(0);
        if (Devices.Display.Focused) Cursor.position = new Vector2(0.5f);
    }

    void Look()
    {
        float pace = lookSpeed * 5 * now.fieldOfView / 180;
        var turn = now.trs.rotation.ToEuler();
        now.trs.rotation = Rotations.FromEuler(turn.X - InputHelp.GetAxis("Mouse Y") * pace, turn.Y + InputHelp.GetAxis("Mouse X") * pace, turn.Z);
    }

    void Scroll(bool control)
    {
        float scroll = InputHelp.GetAxis("Mouse ScrollWheel");
        if (control) moveSpeed -= scroll;
        else now.fieldOfView += scroll * 100 * now.fieldOfView / 180;
    }

    void Move()
    {
        float way = Clock.RealDelta * moveSpeed * 10, sideways = way * MathF.Sqrt(now.fieldOfView / 180);
        float Held(Key forth, Key back) => (InputHelp.GetKey(forth) ? 1 : 0) - (InputHelp.GetKey(back) ? 1 : 0);
        now.trs.position += now.trs.right * Held(Key.D, Key.A) * sideways + now.trs.forward * Held(Key.W, Key.S) * way
            + now.trs.up * Held(Key.Space, Key.LeftShift) * way;
    }

    void Clip()
    {
        if (InputHelp.GetMouseButton(1)) (now.near, now.far) = (0.1f, 10000);
        float Pace(Key more, Key less) => (InputHelp.GetKey(less) ? 1 - Clock.RealDelta : 1) * (InputHelp.GetKey(more) ? 1 + Clock.RealDelta : 1);
        now.near = MathF.Max(now.near * Pace(Key.Right, Key.Left), NearestClip);
        now.far = MathF.Max(now.far * Pace(Key.Up, Key.Down), NearestClip);
    }

    // ---- a view as text, for the clipboard

    public string Serialize()
    {
        var (at, turn) = (now.trs.position, now.trs.rotation.ToEuler());
        return JsonSerializer.Serialize(new Wrongle
        {
            fieldOfView = now.fieldOfView, nearClipPlane = now.near, farClipPlane = now.far,
            pointX = at.X, pointY = at.Y, pointZ = at.Z, eulerX = turn.X, eulerY = turn.Y, eulerZ = turn.Z,
            moveSpeed = moveSpeed, lookSpeed = lookSpeed, floorHeight = floorHeight, floorMode = floorMode,
        }, JsonRecords.Default.Wrongle);
    }

    /// <summary>Returns whether the text was a valid view.</summary>
    public bool Deserialize(string data)
    {
        if (Read(data) is not { } view)
        {
            DebugInfo.message = "could not parse pasted wrongle data";
            Log.Info(DebugInfo.message);
            return false;
        }
        now = new View
        {
            trs = new Trs(new Vector3(view.pointX, view.pointY, view.pointZ), Rotations.FromEuler(view.eulerX, view.eulerY, view.eulerZ)),
            fieldOfView = view.fieldOfView, near = view.nearClipPlane, far = view.farClipPlane,
        };
        (moveSpeed, lookSpeed, floorHeight, floorMode) = (view.moveSpeed, view.lookSpeed, view.floorHeight, view.floorMode);
        usingCursor = false;
        return true;
    }

    static Wrongle Read(string data)
    {
        try
        {
            return JsonSerializer.Deserialize(data ?? "", JsonRecords.Default.Wrongle);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}

/// <summary>A view of the free camera, as stored in the clipboard.</summary>
public class Wrongle
{
    public float fieldOfView, nearClipPlane, farClipPlane, pointX, pointY, pointZ, eulerX, eulerY, eulerZ, moveSpeed, lookSpeed, floorHeight;
    public bool floorMode;
}
