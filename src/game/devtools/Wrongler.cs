/*
 * Takes over the main camera so that a developer can fly through a scene. Toggle creates and
 * activates the single instance, or restores the camera and destroys the instance. While it is
 * active, LateUpdate writes currentView to the camera and only then lets the input change
 * currentView, so an input shows one frame later. The camera is never read back after Activate,
 * which makes currentView the only source of the view. Serialize and Deserialize carry that view
 * through the clipboard.
 */
using System.Text.Json;

namespace Clv;

/// <summary>
/// The developers' free camera, for any scene. F10 switches it on and off. WASD, space and shift move it, the mouse turns it,
/// Tab releases the mouse, Z X C V B select a speed, and Y keeps the height. The mouse wheel zooms, and with Ctrl it changes the
/// speed. The arrow keys move the near and far clip planes, and the middle mouse button resets them. Ctrl+C and Ctrl+V copy and paste the view.
/// </summary>
[Order(1000)]
public class Wrongler : VexelBehavior
{
    const float MinClipDistance = 0.01f;
    static readonly (Key key, float speed)[] speeds = [(Key.Z, 0.25f), (Key.X, 0.75f), (Key.C, 1), (Key.V, 3), (Key.B, 8)];

    /// <summary>
    /// Set by Create and cleared by Toggle. Code that uses it asks Exists first, since the node may
    /// be gone.
    /// </summary>
    public static Wrongler main;

    public float moveSpeed = 3, lookSpeed = 1;
    /// <summary>
    /// usingCursor means that the mouse is captured and turns the view. floorMode holds the height
    /// at floorHeight.
    /// </summary>
    bool usingCursor, floorMode;
    float floorHeight;
    Camera mainCamera;
    View currentView, originalView;

    /// <summary>
    /// A struct, so that the chained assignment in Activate gives currentView and originalView
    /// fields of their own.
    /// </summary>
    struct View
    {
        public Trs trs;
        public float fieldOfView, near, far;
    }

    /// <summary>
    /// Returns the active instance, or null after switching off.
    /// </summary>
    public static Wrongler Toggle()
    {
        if (!main.Exists())
        {
            Install().Activate();
            return main;
        }
        // Has to come before the node is destroyed, as it gives the camera its old view back and
        // frees the mouse.
        main.Deactivate();
        main.node.Destroy();
        return main = null;
    }

    public static Wrongler Install() => main.Exists() ? main : new Node("_Wrongler").Add<Wrongler>();

    /// <summary>
    /// Toggle returns main straight after Install, so it must be set by the time the component has
    /// been added.
    /// </summary>
    protected override void Create() => main = this;

    /// <summary>
    /// Remembers the camera's present view as the one to restore. A second call without Deactivate
    /// in between would remember the moved view instead.
    /// </summary>
    public void Activate()
    {
        enabled = usingCursor = true;
        mainCamera = Camera.Main;
        currentView = originalView = new View { trs = mainCamera.node.Capture(), fieldOfView = mainCamera.fieldOfView, near = mainCamera.near, far = mainCamera.far };
    }

    public void Deactivate()
    {
        enabled = usingCursor = false;
        ReleaseCursor();
        ApplyView(originalView);
    }

    static void ReleaseCursor() => Cursor.hide = Cursor.anchored = Cursor.automated = Cursor.down = Cursor.locked = false;

    void ApplyView(View view)
    {
        // The camera can vanish with its scene, and then there is nothing to restore.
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
        // Runs before any of the early returns, so the view also holds during a pause or a dialog
        // and replaces what others did to the camera earlier in the frame.
        ApplyView(currentView);
        if (InputHelp.GetKeyDown(Key.Tab)) usingCursor = !usingCursor;
        bool isControlHeld = InputHelp.GetKey(Key.LeftControl);
        if (isControlHeld && InputHelp.GetKeyDown(Key.C)) Devices.WriteClipboard(Serialize());
        // After a failed paste the rest of the frame is skipped and the view stays as it was.
        if (isControlHeld && InputHelp.GetKeyDown(Key.V) && !Deserialize(Devices.ReadClipboard())) return;
        // Moving captures the mouse again, even if Tab has just released it.
        if (InputHelp.GetKey(Key.A) || InputHelp.GetKey(Key.W) || InputHelp.GetKey(Key.S) || InputHelp.GetKey(Key.D)) usingCursor = true;
        else if (!usingCursor) ReleaseCursor();
        // C and V also select speeds, so copying and pasting must not reach ReadKeys.
        if (!isControlHeld) ReadKeys();

        // The mouse belongs to the menu or dialog here. It is released only while still anchored,
        // so the cursor is not reset in every frame of the pause.
        if (InputManager.main.OrNull()?.escaped == true || GameStateManager.paused || DialogManager.main.OrNull()?.dialogRunning == true)
        {
            if (Cursor.anchored) ReleaseCursor();
            return;
        }
        if (usingCursor) LockCursor();
        if (usingCursor) RotateView();
        Scroll(isControlHeld);
        Move();
        AdjustClipPlanes();
        // Comes after Move, because flying forward with a tilted view also changes the height.
        if (floorMode) currentView.trs.position = currentView.trs.position with { Y = floorHeight };
        DebugUtils.Set("WRONGLER", FormattableString.Invariant(
            $"FOV:{currentView.fieldOfView:0.0} NEAR:{currentView.near:0.0} FAR:{currentView.far:0.0} SPEED:{moveSpeed:0.0} CAM:{mainCamera.node.Path}{(floorMode ? " (FLOOR MODE)" : "")}"));
    }

    void ReadKeys()
    {
        foreach (var (key, speed) in speeds)
            if (InputHelp.GetKeyDown(key)) moveSpeed = speed;
        if (!InputHelp.GetKeyDown(Key.Y)) return;
        floorMode = !floorMode;
        // The height is taken at the moment of switching on and stays fixed until the mode is
        // switched on again or a view is pasted.
        if (floorMode) floorHeight = currentView.trs.position.Y;
    }

    static void LockCursor()
    {
        Cursor.hide = Cursor.anchored = Cursor.automated = true;
        Cursor.down = InputHelp.GetMouseButton(0);
        // Without the focus the pointer is left alone, so it is not pulled away from another
        // window.
        if (Devices.Display.IsFocused) Cursor.position = new Vector2(0.5f);
    }

    void RotateView()
    {
        // Turning slows down with the zoom: with a lookSpeed of 1, a field of view of 60 gives
        // 1.67 per unit of mouse movement, and 30 gives 0.83.
        float turnSpeed = lookSpeed * 5 * currentView.fieldOfView / 180;
        var angles = currentView.trs.rotation.ToEuler();
        currentView.trs.rotation = Rotations.FromEuler(angles.X - InputHelp.GetAxis("Mouse Y") * turnSpeed, angles.Y + InputHelp.GetAxis("Mouse X") * turnSpeed, angles.Z);
    }

    void Scroll(bool isControlHeld)
    {
        float scroll = InputHelp.GetAxis("Mouse ScrollWheel");
        // The step grows with the field of view, so zooming feels even: a scroll of 0.1 changes 60
        // by 3.33 but 30 by only 1.67.
        if (isControlHeld) moveSpeed -= scroll;
        else currentView.fieldOfView += scroll * 100 * currentView.fieldOfView / 180;
    }

    void Move()
    {
        // Sideways movement shrinks with the root of the field of view, since a narrow view
        // exaggerates it. At 60 the factor is 0.58.
        float distance = Clock.RealDelta * moveSpeed * 10, sidewaysDistance = distance * MathF.Sqrt(currentView.fieldOfView / 180);
        // Opposite keys held together cancel out to 0.
        float GetKeyAxis(Key positive, Key negative) => (InputHelp.GetKey(positive) ? 1 : 0) - (InputHelp.GetKey(negative) ? 1 : 0);
        currentView.trs.position += currentView.trs.right * GetKeyAxis(Key.D, Key.A) * sidewaysDistance + currentView.trs.forward * GetKeyAxis(Key.W, Key.S) * distance
            + currentView.trs.up * GetKeyAxis(Key.Space, Key.LeftShift) * distance;
    }

    void AdjustClipPlanes()
    {
        if (InputHelp.GetMouseButton(1)) (currentView.near, currentView.far) = (0.1f, 10000);
        // The planes change by a proportion, not a fixed amount, which suits small and large
        // distances alike. With a delta of 0.02 a key multiplies by 1.02 or 0.98.
        float GetFactor(Key increase, Key decrease) => (InputHelp.GetKey(decrease) ? 1 - Clock.RealDelta : 1) * (InputHelp.GetKey(increase) ? 1 + Clock.RealDelta : 1);
        // The lower limit keeps the distance above zero, from where multiplying could not raise it
        // again.
        currentView.near = MathF.Max(currentView.near * GetFactor(Key.Right, Key.Left), MinClipDistance);
        currentView.far = MathF.Max(currentView.far * GetFactor(Key.Up, Key.Down), MinClipDistance);
    }

    // ---- a view as text, for the clipboard

    public string Serialize()
    {
        var (position, angles) = (currentView.trs.position, currentView.trs.rotation.ToEuler());
        return JsonSerializer.Serialize(new Wrongle
        {
            fieldOfView = currentView.fieldOfView, nearClipPlane = currentView.near, farClipPlane = currentView.far,
            pointX = position.X, pointY = position.Y, pointZ = position.Z, eulerX = angles.X, eulerY = angles.Y, eulerZ = angles.Z,
            moveSpeed = moveSpeed, lookSpeed = lookSpeed, floorHeight = floorHeight, floorMode = floorMode,
        }, JsonRecords.Default.Wrongle);
    }

    /// <summary>Applies a view from the clipboard. False if the text is not a valid view.</summary>
    public bool Deserialize(string data)
    {
        // Parse gives null for text that is no fitting JSON, and also for the JSON word null.
        // Nothing has been changed at this point.
        if (Parse(data) is not { } view)
        {
            DebugInfo.message = "could not parse pasted wrongle data";
            Log.Info(DebugInfo.message);
            return false;
        }
        currentView = new View
        {
            trs = new Trs(new Vector3(view.pointX, view.pointY, view.pointZ), Rotations.FromEuler(view.eulerX, view.eulerY, view.eulerZ)),
            fieldOfView = view.fieldOfView, near = view.nearClipPlane, far = view.farClipPlane,
        };
        (moveSpeed, lookSpeed, floorHeight, floorMode) = (view.moveSpeed, view.lookSpeed, view.floorHeight, view.floorMode);
        // Frees the mouse, so that its next movement does not turn the pasted view.
        usingCursor = false;
        return true;
    }

    static Wrongle Parse(string data)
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
    /// <summary>
    /// These names become the keys of the copied text, so renaming one makes views copied earlier
    /// lose that value.
    /// </summary>
    public float fieldOfView, nearClipPlane, farClipPlane, pointX, pointY, pointZ, eulerX, eulerY, eulerZ, moveSpeed, lookSpeed, floorHeight;
    public bool floorMode;
}
