namespace Clv.UI.Classic;

/// <summary>
/// A window that shows one menu at a time: the pause menu, the menus of the save slots and of the act selection, and system prompts.
/// Menus are defined in a folder Menus, as NAME.json. In a scene, a window is &lt;copy of="MenuWindow" name="Pause"&gt;&lt;Classic.MenuWindow data="NAME"/&gt;&lt;TheirProvider/&gt;&lt;/copy&gt;.
/// Code makes the template "MenuWindow", names it, sets <see cref="data"/> and calls <see cref="Load"/>.
/// Providers mark methods with [Menu.Method] and call <see cref="Register"/> when they are created. The scene TypedMenuGallery shows all kinds of rows.
/// </summary>
public partial class MenuWindow : VexelBehavior
{
    const float FadeAcceleration = 128;
    /// <summary>Minimum depth between two open windows. The rows of the lower window have to fit into it.</summary>
    const float Thickness = 0.2f;

    /// <summary>The open windows, the oldest first.</summary>
    public static readonly List<MenuWindow> stack = [];
    /// <summary>The open window that was opened last.</summary>
    public static MenuWindow current;

    public TextAsset data;
    /// <summary>Preferred centre of the window, as a fraction of the screen. Above another open window, that window's position is used instead.</summary>
    public Vector2 position = new(0.5f);
    /// <summary>From -1 (nearest) to 1. Above an open window it moves nearer by itself.</summary>
    public float depth;
    /// <summary>Size of the content, in columns and rows.</summary>
    public int width, height;
    /// <summary>Whether the window keeps the size from the scene instead of fitting its menu.</summary>
    public bool staticSize;
    /// <summary>Whether the player can use the open window even while the scene's input is locked.</summary>
    public bool escapeScene = true;
    /// <summary>Whether a menu is open.</summary>
    public bool visible;
    /// <summary>Called after a press outside the window has closed it, with the position of the press as a fraction of the screen.</summary>
    public Action<Vector2> ClosedByPressOutside = _ => { };
    public Menu menu;
    public MenuGroup menus;
    /// <summary>Opacity from 0 to 1. The next menu waits until the previous one has faded out.</summary>
    public float visibility;

    public readonly PressGuard PressGuard = new();
    float visibilityTarget, visibilityVelocity;
    /// <summary>Position of the window below. Kept until this window opens again, because it is still needed while the window fades out.</summary>
    Vector2? coveredPosition;
    /// <summary>Whether the next menu waits for the current one to fade out.</summary>
    bool menuSwap;
    string menuNext;
    /// <summary>Whether gamepad directions are ignored until there is no more input from the gamepad, because there was some when the menu appeared.</summary>
    bool waitForRelease;

    public static void Init()
    {
        stack.Clear();
        current = null;
    }

    /// <summary>Whether another open window lies above this one.</summary>
    public bool IsCovered => visible && current != this;

    /// <summary>Whether the window accepts input for this menu: it is neither fading out nor covered by another window.</summary>
    public bool AcceptsInputFor(Menu target) => menu == target && !menuSwap && current == this;

    protected override void Create()
    {
        FindParts();
        Load();
    }

    /// <summary>A window may be destroyed without having been closed.</summary>
    protected override void OnDestroyed()
    {
        stack.Remove(this);
        if (current == this) current = stack.LastOrDefault();
    }

    /// <summary>Creates the menus. Code that makes a window sets <see cref="data"/> first and calls this itself.</summary>
    public void Load()
    {
        if (data == null) return;
        menus = MenuGroupData.Load(data).Instantiate();
        menus.Attach(this);
    }

    // ---- opening and closing

    /// <summary>Opens the window with this menu, or changes to it.</summary>
    public void Enter(string name)
    {
        var next = menus.lookup[name];
        Hint.None();
        if (!menu.Exists()) Open();
        else if (menuSwap || menu.name != name)
        {
            (menuSwap, menuNext) = (true, name);
            DoubleClicks.IgnoreSecondPress();
        }
        if (menuSwap) visibilityTarget = 0;
        else Show(next);
    }

    void Open()
    {
        if (current.Exists()) current.outside.enabled = false;
        stack.Add(this);
        current = this;
        coveredPosition = null;
        Gamepad.Add(this);
        if (escapeScene) InputManager.Escape();
    }

    void Show(Menu next)
    {
        menus.node.IsActive = visible = true;
        next.keepsSelection |= menu.Exists() && menu.parent == next;
        menu = next;
        visibilityTarget = 1;
        // Text that wraps is a question, which the player has to read before answering.
        if (next.widgets.Any(row => row is MenuText { wrapText: true })) PressGuard.Reset();
        else PressGuard.AcceptNow();
        waitForRelease = Gamepad.actions.AnyInputThisFrame();
        try
        {
            menu.Enter();
        }
        finally
        {
            // Runs even if a provider throws: the window has the input by now, and must be visible.
            menu.Layout();
            UpdateSize(true);
            pointerAtResize = new(-1);
        }
    }

    public void Exit()
    {
        // The menu's exit commands may close the window as well.
        if (!menu.Exists() || !visible) return;
        visible = false;
        Gamepad.Remove(this);
        stack.Remove(this);
        current = stack.LastOrDefault();
        if (current.Exists()) current.outside.enabled = true;
        // InputManager.Escape does not count its calls, so only the last window to close returns the input.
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

    /// <summary>Returns to the parent menu, or closes the window.</summary>
    public void Escape()
    {
        if (!menu.Exists()) return;
        // While menus change, the player leaves the menu that is about to appear.
        var parent = (menuSwap ? menus.lookup[menuNext] : menu).parent;
        if (parent.Exists()) Enter(parent.name);
        else Exit();
    }

    void ShowNextMenu()
    {
        var next = menus.lookup[menuNext];
        (menuSwap, menuNext) = (false, null);
        menu.Exit();
        // Its exit commands may have closed the window.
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

    // ---- update

    void UpdatePosition()
    {
        var windowBelow = stack.IndexOf(this) is > 0 and var index ? stack[index - 1] : null;
        if (windowBelow != null) coveredPosition = windowBelow.position;
        float nearestDepth = windowBelow == null ? depth : windowBelow.node.Position.Z - Thickness;
        node.Position = new Vector3(Fragspace.Quantize(GetCentreOnScreen(), false), MathF.Min(depth, nearestDepth));
        outside.node.Position = new Vector3(0.5f, 0.5f, node.Position.Z + epsilon);
    }

    Vector2 GetCentreOnScreen()
    {
        Vector2 halfSize = TargetSize / 2, minCentre = halfSize + Margin * View.frag, centre = new(0.5f);
        return Vector2.Clamp(coveredPosition ?? position, Vector2.Min(minCentre, centre), Vector2.Max(Vector2.One - minCentre, centre));
    }

    protected override void Update()
    {
        UpdatePosition();
        if (waitForRelease && !Gamepad.actions.AnyInputThisFrame()) waitForRelease = false;
        visibility = Maths.AccelerateTowards(visibility, visibilityTarget, ref visibilityVelocity, FadeAcceleration, float.PositiveInfinity, Clock.RealDelta);
        if (trigger.enabled != visibility > 0) SetShown(visibility > 0);
        PressGuard.Update(visible && !menuSwap);
        UpdateLayoutIfResized();
        if (visibility > 0 || plane_m.GetFloat("_Alpha") > 0) UpdateSize(false);
        if (menuSwap && visibility == 0) ShowNextMenu();
        if (menu.Exists()) menu.FollowHint();
        (lastFont, resize, lastPixelWidth, lastPixelHeight) = (text.font, false, View.width, View.height);
    }
}
