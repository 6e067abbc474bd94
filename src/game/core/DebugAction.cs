namespace Clv;

/// <summary>A command or switch in the <see cref="DebugBar"/>.</summary>
public class DebugAction
{
    public string name;
    public Action action;
    public bool toggle;
    public bool state;
}

/// <summary>Marks a method that <see cref="DebugManager.Register"/> offers as a debug action.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public class DebugActionAttribute(string name = null, bool toggle = false, bool initial = true) : Attribute
{
    public readonly string name = name;
    public readonly bool toggle = toggle;
    public readonly bool initial = initial;
}

/// <summary>A key combination and its action.</summary>
public class DebugKey
{
    public List<Key> keys;
    public Action action;

    /// <summary>Runs the action when all keys are held and at least one of them was pressed in this frame.</summary>
    public void RunIfPressed()
    {
        bool isAnyPressed = false;
        foreach (var key in keys)
        {
            if (!InputHelp.GetKey(key)) return;
            isAnyPressed |= InputHelp.GetKeyDown(key);
        }
        if (isAnyPressed) action();
    }
}

/// <summary>A script that is queued when a key is pressed.</summary>
public class DebugBlockingShortcut
{
    public Key key;
    public string blocking;
}
