namespace Clv;

// Scripts and locations can lock the input. Windows can use it nevertheless.
public partial class InputManager
{
    public bool locked;
    /// <summary>Whether a window or menu uses the input, even if it is locked.</summary>
    public bool escaped;

    bool blocksInput => locked && !escaped;

    /// <summary>Locks are not counted: a single release ends them all.</summary>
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

    /// <summary>Called when a window opens that needs the input.</summary>
    public static void Escape()
    {
        if (!main.Exists()) return;
        DebugManager.Log("Escape input", DebugMask.Input);
        main.escaped = true;
        LockDevices(false);
        if (main.locked) Cursor.Reset();
        EventManager.TriggerEvent("input-escaped");
    }

    /// <summary>Called when a window that needed the input closes.</summary>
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
