namespace Clv;

// Scripts take the input away; windows may have it all the same.
public partial class InputManager
{
    public bool locked;
    /// <summary>A window or menu uses the input, whatever scripts have taken.</summary>
    public bool escaped;

    bool holds => locked && !escaped;

    /// <summary>Not counted: one release undoes any number of locks.</summary>
    public static void Lock()
    {
        if (!main.Exists()) return;
        DebugManager.Log("Lock Input.", DebugMask.Input);
        main.locked = true;
        if (main.escaped) return;
        LockDevices(true);
        EventManager.TriggerEvent("input-disabled");
    }

    public static void Release()
    {
        if (!main.Exists()) return;
        DebugManager.Log("Release Input.", DebugMask.Input);
        main.locked = false;
        if (main.escaped) return;
        Cursor.Reset();
        Touches.Reset();
        LockDevices(false);
        EventManager.TriggerEvent("input-enabled");
    }

    /// <summary>A window opens and needs the input.</summary>
    public static void Escape()
    {
        if (!main.Exists()) return;
        DebugManager.Log("Escape input", DebugMask.Input);
        main.escaped = true;
        LockDevices(false);
        if (main.locked) Cursor.Reset();
        EventManager.TriggerEvent("input-escaped");
    }

    /// <summary>That window is closed again.</summary>
    public static void Return()
    {
        if (!main.Exists()) return;
        DebugManager.Log("Return input", DebugMask.Input);
        main.escaped = false;
        LockDevices(main.locked);
        EventManager.TriggerEvent("input-returned");
    }

    static void LockDevices(bool locked) => Cursor.locked = Gamepad.locked = Touches.locked = locked;
}
