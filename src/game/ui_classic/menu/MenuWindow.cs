namespace Clv.UI.Classic;

/// <summary>A dark plate that shows one menu at a time: the pause menu, the slots' and the dial's, and what the system asks.
/// Its menus stand in a folder Menus as NAME.json. A scene has it by &lt;copy of="MenuWindow" name="Pause"&gt;&lt;Classic.MenuWindow data="NAME"/&gt;&lt;TheirProvider/&gt;&lt;/copy&gt;;
/// code makes the template "MenuWindow", gives it a name of its own, sets <see cref="data"/> and calls <see cref="Load"/>.
/// Providers mark operations [Menu.Method] and call <see cref="Register"/> at their creation. The scene TypedMenuGallery has all kinds of rows.</summary>
public partial class MenuWindow : VexelBehavior
{
    const float fadeAcceleration = 128;
    /// <summary>Depth between two open windows: the rows of the lower one lie between them.</summary>
    const float thickness = 0.2f;

    /// <summary>Those that are open, the oldest first.</summary>
    public static readonly List<MenuWindow> stack = [];
    /// <summary>The last one that was opened.</summary>
    public static MenuWindow current;

    public TextAsset data;
    /// <summary>Of its middle, in shares of the picture. All of it stays in sight, and above another window it opens in that one's place.</summary>
    public Vector2 position = new(0.5f);
    /// <summary>From -1, nearest, to 1. Above an open window it comes nearer by itself.</summary>
    public float depth;
    /// <summary>Columns and rows of its content.</summary>
    public int width, height;
    /// <summary>Keeps the size that the scene gives it.</summary>
    public bool staticSize;
    /// <summary>It has the input while it is open, whatever scripts have taken.</summary>
    public bool escapeScene = true;
    /// <summary>A menu is open.</summary>
    public bool visible;
    public Menu menu;
    public MenuGroup menus;
    /// <summary>0 to 1. A menu that follows another one waits until that has faded out.</summary>
    public float visibility;

    public readonly PressGuard pressGuard = new();
    float visibilityTarget, visibilityVelocity;
    /// <summary>The place of the window that it covers, also while it fades.</summary>
    Vector2? covered;
    /// <summary>The next menu waits for this one to fade out.</summary>
    bool menuSwap;
    string menuNext;
    /// <summary>Whoever holds a direction while the window opens has to let go before it counts.</summary>
    bool waitForRelease;

    public static void Init()
    {
        stack.Clear();
        current = null;
    }

    /// <summary>Another window lies over this one.</summary>
    public bool isCovered => visible && current != this;

    /// <summary>The menu answers: it is neither on its way out nor below another one.</summary>
    public bool Answers(Menu asked) => menu == asked && !menuSwap && current == this;

    protected override void Create()
    {
        FindParts();
        Load();
    }

    /// <summary>Nobody waits for a window that has gone without closing.</summary>
    protected override void OnDestroyed()
    {
        stack.Remove(this);
        if (current == this) current = stack.LastOrDefault();
    }

    /// <summary>Builds the menus. Whoever makes a window by code sets its data first, and calls this himself.</summary>
    public void Load()
    {
        if (data == null) return;
        menus = MenuGroupData.Load(data).Instantiate();
        menus.Attach(this);
    }

    // ---- opening and closing

    /// <summary>Opens the window on a menu, or changes to that one.</summary>
    public void Enter(string name)
    {
        var next = menus.lookup[name];
        Hint.None();
        if (!menu.Exists()) Open();
        else if (menuSwap || menu.name != name) (menuSwap, menuNext) = (true, name);
        if (menuSwap) visibilityTarget = 0;
        else Show(next);
    }

    void Open()
    {
        if (current.Exists()) current.outside.enabled = false;
        stack.Add(this);
        current = this;
        covered = null;
        Gamepad.Add(this);
        if (escapeScene) InputManager.Escape();
    }

    void Show(Menu next)
    {
        menus.node.Active = visible = true;
        next.resumes |= menu.Exists() && menu.parent == next;
        menu = next;
        visibilityTarget = 1;
        // Only a question has to be read first.
        if (next.widgets.Any(row => row is MenuText { wrapText: true })) pressGuard.Reset();
        else pressGuard.AcceptNow();
        waitForRelease = Gamepad.actions.AnyInputThisFrame();
        try
        {
            menu.Enter();
        }
        finally
        {
            // Also when a provider fails: the window has the input by now, and must be seen.
            menu.Layout();
            UpdateSize(true);
            resizedAt = new(-1);
        }
    }

    public void Exit()
    {
        // What the menu does when it goes may close the window as well.
        if (!menu.Exists() || !visible) return;
        visible = false;
        Gamepad.Remove(this);
        stack.Remove(this);
        current = stack.LastOrDefault();
        if (current.Exists()) current.outside.enabled = true;
        // The input is not counted: who closes last gives it back.
        if (escapeScene && !stack.Exists(other => other.escapeScene)) InputManager.Return();
        try
        {
            menu.Exit();
        }
        finally
        {
            (menu, menuNext, visibilityTarget) = (null, null, 0);
            menuSwap = waitForRelease = false;
        }
    }

    /// <summary>One menu back, or out.</summary>
    public void Escape()
    {
        if (!menu.Exists()) return;
        // Whoever is in haste leaves the one that is only coming.
        var parent = (menuSwap ? menus.lookup[menuNext] : menu).parent;
        if (parent.Exists()) Enter(parent.name);
        else Exit();
    }

    void Swap()
    {
        var next = menus.lookup[menuNext];
        (menuSwap, menuNext) = (false, null);
        menu.Exit();
        // What it had to do may have closed the window.
        if (menu.Exists()) Show(next);
    }

    // ---- gamepad

    public void OnGamepadEnable() => menu.OrNull()?.OnGamepadEnable();
    public void OnGamepadDisable() => menu.OrNull()?.OnGamepadDisable();
    public void OnGamepadFocus() => menu.OrNull()?.OnGamepadFocus();
    public void OnGamepadDefocus() => menu.OrNull()?.OnGamepadDefocus();
    public void OnGamepadCycle(float dir) => menu.OrNull()?.OnGamepadCycle(dir);
    public void OnGamepadAction() => menu.OrNull()?.OnGamepadAction();
    public void OnGamepadCancel() => menu.OrNull()?.OnGamepadCancel();

    public void OnGamepadSelect(Vector2 dir)
    {
        if (visibility < 1) waitForRelease = Gamepad.actions.AnyInputThisFrame();
        if (!waitForRelease) menu.OrNull()?.OnGamepadSelect(dir);
    }

    // ---- every frame

    void Stand()
    {
        var below = stack.IndexOf(this) is > 0 and var above ? stack[above - 1] : null;
        if (below != null) covered = below.position;
        float nearest = below == null ? depth : below.node.Position.Z - thickness;
        node.Position = new Vector3(Fragspace.Quantize(Middle(), false), MathF.Min(depth, nearest));
        outside.node.Position = new Vector3(0.5f, 0.5f, node.Position.Z + epsilon);
    }

    Vector2 Middle()
    {
        Vector2 half = PlateSize / 2, free = half + margin * View.frag, centre = new(0.5f);
        return Vector2.Clamp(covered ?? position, Vector2.Min(free, centre), Vector2.Max(Vector2.One - free, centre));
    }

    protected override void Update()
    {
        Stand();
        if (waitForRelease && !Gamepad.actions.AnyInputThisFrame()) waitForRelease = false;
        visibility = Maths.AccelerateTowards(visibility, visibilityTarget, ref visibilityVelocity, fadeAcceleration, float.PositiveInfinity, Clock.RealDelta);
        if (trigger.enabled != visibility > 0) Switch(visibility > 0);
        pressGuard.Update(visible && !menuSwap);
        FollowSizes();
        if (visibility > 0 || plane_m.GetFloat("_Alpha") > 0) UpdateSize(false);
        if (menuSwap && visibility == 0) Swap();
        if (menu.Exists()) menu.FollowHint();
        (lastFont, resize, lastPixelWidth, lastPixelHeight) = (text.font, false, View.width, View.height);
    }
}
