namespace Clv;

/// <summary>Something that the developer bar can do, or switch.</summary>
public class DebugAction
{
    public string name;
    public Action action;
    public bool toggle;
    public bool state;
}

/// <summary>Marks a method as a debug action of its object.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public class DebugActionAttribute(string name = null, bool toggle = false, bool initial = true) : Attribute
{
    public readonly string name = name;
    public readonly bool toggle = toggle;
    public readonly bool initial = initial;
}

/// <summary>A chord of keys and what it does.</summary>
public class DebugKey
{
    public List<Key> keys;
    public Action action;

    /// <summary>All held, and one of them only now.</summary>
    public void Test()
    {
        bool struck = false;
        foreach (var key in keys)
        {
            if (!InputHelp.GetKey(key)) return;
            struck |= InputHelp.GetKeyDown(key);
        }
        if (struck) action();
    }
}

/// <summary>A scrap of script that a key queues, set in the scene.</summary>
public class DebugBlockingShortcut
{
    public Key key;
    public string blocking;
}
