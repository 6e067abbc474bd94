namespace Clv;

/// <summary>Determines the active input device, updates it, and locks or releases the input of all devices.</summary>
[Order(-70)]
public partial class InputManager : VexelBehavior
{
    public enum Device { Unknown, Mouse, Gamepad, Touchscreen }

    public static InputManager main;
    /// <summary>The device that the player is using. It remains the same in the next scene.</summary>
    public static Device device;
    /// <summary>Shows each click as a ring, for developers.</summary>
    public static bool showTap;

    /// <summary>Seconds since the last input that <see cref="SelectDevice"/> detects.</summary>
    public float idle;
    public InputGlobal inputGlobal;

    /// <summary>The active device in the previous frame.</summary>
    Device previousDevice;
    bool focused = true;

    protected override void Create()
    {
        main = this;
        if (device == Device.Unknown) device = Device.Touchscreen;
        Gamepad.Init();
        Cursor.Init();
        Touches.Init();
        Zoom.Reset();
        Pointer.mask = Pointer.Scene;
        RaycastUtility.ClearRaycasters();
        RaycastUtility.InstallMainCameraRaycaster();
        RaycastUtility.InstallCanvasRaycasters();
        inputGlobal = new InputGlobal();
    }

    protected override void Start()
    {
        if (EventManager.main.Exists())
        {
            EventManager.AddEventListener("disable-input", Lock);
            EventManager.AddEventListener("enable-input", Release);
            EventManager.AddEventListener("resolution-changed", OnResolutionChanged);
        }
        UI.Classic.MenuWindow.Init();
        LoadCursorImages();
        StartCoroutine(EndFrames());
    }

    protected override void OnDestroyed()
    {
        Gamepad.StopMotors();
        Devices.ScriptedMouse = null;
    }

    protected override void Update()
    {
        inputGlobal.Update();
        if (focused != Devices.Display.IsFocused) ChangeFocus(Devices.Display.IsFocused);
        if (!focused) return;

        SelectDevice();
        if (device != previousDevice) ChangeDevice();
        if (device == Device.Mouse) Cursor.Read();
        UpdateScriptedMouse();
        Gamepad.CheckMotors();

        if (Cursor.enabled && (!Cursor.locked || Cursor.automated)) Cursor.Dispatch();
        if (Gamepad.enabled && !Gamepad.locked) Gamepad.Dispatch();
        if (Touches.enabled)
        {
            Touches.Update();
            Touches.Dispatch();
        }
        if (IsZoomRequested()) Zoom.Install();
        previousDevice = device;
    }

    /// <summary>Runs at the end of each frame, after rendering.</summary>
    IEnumerator<Wait> EndFrames()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            // Don't move the pointer while another window has the focus.
            if (device == Device.Mouse && focused) Cursor.Write();
            Touches.EndFrame();
        }
    }

    /// <summary>Touches have priority over the gamepad, and the gamepad over the mouse.</summary>
    void SelectDevice()
    {
        float x = InputHelp.GetAxis("Mouse X"), y = InputHelp.GetAxis("Mouse Y");
        // Clicks count as well: the player may click before moving the mouse.
        bool isMouseUsed = x != 0 || y != 0 || InputHelp.GetMouseButtonDown(0) || InputHelp.GetMouseButtonDown(2);
        bool isGamepadUsed = Gamepad.actions.AnyInputThisFrame();
        bool isTouchUsed = Touches.AnyInputThisFrame();

        idle = isMouseUsed || isGamepadUsed || isTouchUsed ? 0 : idle + Clock.RealDelta;
        if (isMouseUsed) device = Device.Mouse;
        if (isGamepadUsed && !PlatformInfo.IsMobile) device = Device.Gamepad;
        if (isTouchUsed) device = Device.Touchscreen;
    }

    void ChangeDevice()
    {
        EventManager.TriggerEvent("input-changed");
        // This includes a device that was active in the previous scene.
        if (Cursor.enabled && device != Device.Mouse) DisableDevice(Device.Mouse);
        if (Gamepad.enabled && device != Device.Gamepad) DisableDevice(Device.Gamepad);
        if (Touches.enabled && device != Device.Touchscreen) DisableDevice(Device.Touchscreen);
        if (device != Device.Gamepad)
        {
            Selectable.Disable();
            Stick.inUse = false;
            if (Stick.main.Exists()) Stick.main.Clear();
        }
        EnableDevice(device);
        Log.Info($"[CLV] {TimeUtils.Elapsed()} Device: {device}");
    }

    /// <summary>Disables the previous device, and raises "mouse-disabled", "gamepad-disabled" or "touchscreen-disabled".</summary>
    static void DisableDevice(Device previous)
    {
        switch (previous)
        {
            case Device.Mouse:
                // Nothing may stay highlighted at the last position.
                Cursor.Cancel();
                Cursor.Disable();
                break;
            case Device.Gamepad: Gamepad.Disable(); break;
            case Device.Touchscreen: Touches.Disable(); break;
        }
        EventManager.TriggerEvent($"{previous}-disabled".ToLowerInvariant());
    }

    /// <summary>Enables the new device, and raises "mouse-enabled", "gamepad-enabled" or "touchscreen-enabled".</summary>
    void EnableDevice(Device newDevice)
    {
        switch (newDevice)
        {
            case Device.Mouse:
                Cursor.Reset();
                Cursor.Enable();
                // The player may click before moving the mouse.
                Cursor.Sync();
                Pointer.source = Pointer.Source.Mouse;
                break;
            case Device.Gamepad:
                Gamepad.Enable();
                Stick.Instantiate();
                Stick.inUse = true;
                break;
            case Device.Touchscreen:
                Touches.Reset();
                Touches.Enable();
                Pointer.source = Pointer.Source.Touch;
                break;
        }
        CanvasEvents.IgnoresMouse = newDevice != Device.Mouse;
        LockDevices(blocksInput);
        EventManager.TriggerEvent($"{newDevice}-enabled".ToLowerInvariant());
        DebugManager.Log($"{newDevice} enabled", DebugMask.Input);
    }

    static bool IsZoomRequested() => !Zoom.main.Exists() && GameStateManager.main.Exists() && GameStateManager.main.enableViewbox
        && (device == Device.Touchscreen && Touches.touchCount == 2 || device == Device.Mouse && InputHelp.GetMouseButtonDown(2));

    void ChangeFocus(bool hasFocus)
    {
        focused = hasFocus;
        if (!focused) Gamepad.StopMotors();
        if (!Cursor.enabled) return;
        if (focused)
        {
            Cursor.Sync();
            LoadCursorImages();
        }
        else Cursor.Cancel();
    }

    public bool AnyButtonPressed() => device switch
    {
        Device.Mouse => Cursor.pressed,
        Device.Gamepad => Gamepad.actions.AnyButtonPressed(),
        Device.Touchscreen => Touches.tapped,
        _ => false,
    };
}
