using System.Reflection;

namespace Clv;

/// <summary>One menu of a <see cref="UI.Classic.MenuWindow"/>: a column of rows for pointer and gamepad.</summary>
public partial class Menu : VexelBehavior
{
    /// <summary>Marks a method that menus may call by name, with no, one or two texts as arguments.</summary>
    [AttributeUsage(AttributeTargets.Method)]
    public class MethodAttribute : Attribute
    {
        public static IEnumerable<MethodInfo> GetMenuMethods(Type type) => type
            .GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy)
            .Where(method => method.IsDefined(typeof(MethodAttribute), true));
    }

    /// <summary>An error in a menu's definition.</summary>
    public class Exception : System.Exception
    {
        public Exception() { }
        public Exception(string message) : base(message) { }
        public Exception(string message, System.Exception inner) : base(message, inner) { }
    }

    /// <summary>Prefix for the name of a provider's method.</summary>
    public const string methodPrefix = "|";
    /// <summary>Pixels by which the rows are raised above the window's position.</summary>
    public const int offset = 2;

    public Menu parent;
    public MenuWidget[] widgets = [];
    public UI.Classic.MenuWindow window;
    /// <summary>Commands that run when the menu is entered and left, as written in the definition.</summary>
    public string[] enter = [], exit = [];
    public Dictionary<string, string> macros = [];
    /// <summary>Width of the widest row, not counting titles, in columns.</summary>
    public int span;
    public bool playerCanDismiss;
    readonly List<string> methodsEnter = [], methodsExit = [], blockingEnter = [], blockingExit = [];

    /// <summary>Width in columns.</summary>
    public int width { get; private set; }
    /// <summary>Height in rows.</summary>
    public int height { get; private set; }
    public IEnumerable<MenuWidget> visibleWidgets => widgets.Where(widget => !widget.hidden);
    /// <summary>Whether the window shows this menu.</summary>
    public bool current => window.Exists() && window.menu == this;

    public void Load(MenuData data)
    {
        enter = data.enter ?? enter;
        exit = data.exit ?? exit;
        playerCanDismiss = data.playerCanDismiss;
        SplitCommands(enter, methodsEnter, blockingEnter);
        SplitCommands(exit, methodsExit, blockingExit);
    }

    static void SplitCommands(string[] commands, List<string> methods, List<string> script)
    {
        foreach (string command in commands)
            if (command.StartsWith(methodPrefix)) methods.Add(command[methodPrefix.Length..]);
            else script.Add(command);
    }

    // ---- enter and exit

    public void Enter()
    {
        if (keepsValues) Refresh();
        else
        {
            methodsEnter.ForEach(Invoke);
            Queue(blockingEnter);
            foreach (var widget in widgets)
                if (UpdateVisibility(widget)) widget.Enter();
        }
        keepsValues = false;
        if (!keepsSelection) selected = null;
        keepsSelection = false;
        RestoreSelection();
        if (Gamepad.enabled) selected?.OnGamepadFocus();
    }

    /// <summary>Updates the rows. If any of them appear or disappear, the menu is laid out again.</summary>
    public void Refresh()
    {
        bool changed = false;
        foreach (var widget in widgets)
        {
            bool wasHidden = widget.hidden;
            bool isVisible = UpdateVisibility(widget);
            changed |= wasHidden == isVisible;
            if (isVisible && wasHidden) widget.Enter();
            else if (isVisible) widget.Refresh();
        }
        RestoreSelection();
        if (changed) Layout();
    }

    static bool UpdateVisibility(MenuWidget widget)
    {
        widget.hidden = !widget.CheckCondition();
        widget.node.IsActive = !widget.hidden;
        return !widget.hidden;
    }

    public void Exit()
    {
        foreach (var widget in visibleWidgets)
        {
            widget.Exit();
            widget.ApplyDelayed();
        }
        methodsExit.ForEach(Invoke);
        Queue(blockingExit);
        if (Gamepad.enabled) selected.OrNull()?.OnGamepadDefocus();
    }

    // ---- commands

    /// <summary>Calls a provider's method, given as "Name" or "Name:argument".</summary>
    public void Invoke(string method)
    {
        var pieces = (method.StartsWith(methodPrefix) ? method[methodPrefix.Length..] : method).Split(':');
        if (pieces.Length == 1) window.Call(pieces[0]);
        else window.Call(pieces[0], pieces[1]);
    }

    void Queue(List<string> lines) => BlockingManager.main.QueueList(ApplyMacros([.. lines], macros));

    /// <summary>Adds "[MENU]", "[WINDOW]", "[PARENT]" and "[m]" to the macros, and replaces all of them. "[m] Enter Sound" makes the window enter the menu "Sound".</summary>
    public string[] ApplyMacros(string[] lines, Dictionary<string, string> macros)
    {
        string path = BlockingManager.GetAbsName(window.node);
        macros["MENU"] = BlockingManager.GetAbsName(node);
        macros["WINDOW"] = path;
        macros["PARENT"] = parent.Exists() ? parent.name : "";
        macros["m"] = "Menu Message " + path;
        // The callee adds the player and the actor to its dictionary. Pass a copy, because both may be different next time.
        return Array.ConvertAll(lines, line => BlockingManager.ApplyMacros(line, new Dictionary<string, string>(macros)));
    }

    // ---- layout

    /// <summary>Fits the text size to the screen, and arranges the rows below each other, centred in the window.</summary>
    public void Layout()
    {
        // The window still has the text size of the previous menu. Measuring the rows at the same size makes the result independent of it.
        window.ApplyTextScale(this, window.meta.scale);
        Measure();
        if (window.FitTextSize(this)) Measure();
        Place();
        if (Gamepad.Live(window)) DropHint();
    }

    void Measure()
    {
        window.UpdateGlyphSize(height);
        span = width = height = 0;
        foreach (var widget in visibleWidgets)
        {
            widget.menu = this;
            widget.Layout();
            int columns = widget.GetWidth();
            if (widget is not MenuTitle) span = Math.Max(span, columns);
            width = Math.Max(width, columns);
            height += widget.GetHeight();
        }
        window.UpdateGlyphSize(height);
    }

    void Place()
    {
        float pixelHeight = View.frag.Y, rowHeight = window.glyph.Y;
        int rowsAbove = 0;
        foreach (var widget in visibleWidgets)
        {
            widget.node.LocalPosition = new Vector3(0, -pixelHeight * rowHeight * rowsAbove, 0);
            widget.SetRowHeight(rowHeight);
            rowsAbove += widget.GetHeight();
        }
        node.LocalPosition = new Vector3(0, pixelHeight * (MathF.Floor(rowHeight * height / 2) + offset - window.TextTopOffset), 0);
    }
}
