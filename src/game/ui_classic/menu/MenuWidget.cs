namespace Clv;

/// <summary>One row of a Classic menu. It fades with its window, may depend on conditions, and tells providers and scripts what the player does.</summary>
public abstract class MenuWidget : VexelBehavior
{
    const float dimmed = 0.25f, below = 0.1f;

    public Menu menu;
    public string widgetName;
    /// <summary>The provider's operation that gets the new value.</summary>
    public string update = "";
    public string[] options = [];
    /// <summary>What the player does counts when he leaves the menu.</summary>
    public bool delayed;
    /// <summary>Dimmed and silent.</summary>
    public bool locked;
    /// <summary>The gamepad may be on it.</summary>
    public bool interactive;
    public string condition = "";
    public bool hidden;
    string _locked = "";
    public string[] blocking = [];
    public Dictionary<string, string> macros = [];
    /// <summary>What a delayed row still has to do.</summary>
    public Action output;
    public List<Renderer> renderers;
    public bool renderersEnabled;

    public float fade => locked ? dimmed : 1;

    /// <summary>Only the menu that is shown can be seen, and below another window hardly.</summary>
    public float visibility => !menu.Exists() || !menu.current ? 0 : menu.window.visibility * (menu.window.isCovered ? below : 1);

    /// <summary>Not when its menu is on its way out: one press does one thing.</summary>
    public bool listens => !locked && menu.Exists() && menu.window.Answers(menu) && menu.window.pressGuard.acceptsPresses;

    protected override void Create()
    {
        renderers = node.GetAllInChildren<Renderer>();
        foreach (var renderer in renderers) renderer.enabled = false;
    }

    public virtual void Load(MenuWidgetData data)
    {
        widgetName = data.name;
        options = data.options ?? options;
        blocking = data.blocking ?? blocking;
        update = data.update ?? update;
        delayed = data.delayed;
        _locked = data.locked;
        condition = data.condition;
    }

    // ---- letters

    /// <summary>What the player reads: each text goes through the last fixes of its language once, here.</summary>
    protected string Finish(string text) => LocManager.main.FinalLocStringFixes(LocUtility.PostprocessNonEnglishText(text ?? ""));

    /// <summary>Letters of some languages are of any width, so they are measured.</summary>
    protected int Columns(BitmapText text, string shown = null) => (int)MathF.Ceiling(text.Measure(shown ?? text.text).X / menu.window.glyph.X);

    /// <summary>As many as fill so many pixels. Outside of typewriting some are left over, for which there are blanks of one pixel.</summary>
    protected static string Blanks(BitmapText text, float pixels)
    {
        const char blank = ' ', hair = '\u200A';
        int wide = (int)text.Measure(blank.ToString()).X, free = Math.Max((int)pixels, 0);
        return new string(blank, free / wide) + new string(hair, free % wide);
    }

    /// <summary>The menu's size is known. Several lines stand as far apart as rows.</summary>
    public virtual void SetRowHeight(float pixels)
    {
        foreach (var renderer in renderers)
            if (renderer is BitmapText text) text.cell = new Vector2(0, pixels);
    }

    protected void Fade(params BitmapText[] texts)
    {
        foreach (var text in texts) text.tint = Colour.White.Faded(visibility * fade);
    }

    /// <summary>Nobody hits a menu that is closing.</summary>
    protected bool canBeHit => visibility > 0 && !locked && menu.window.pressGuard.acceptsPresses;

    /// <summary>A button that was never on leaves its trigger as it is.</summary>
    protected static void Switch(bool on, params TextButton[] buttons)
    {
        foreach (var button in buttons) button.enabled = button.trigger.enabled = on;
    }

    protected static void Hover()
    {
        if (AudioManager.main.Exists()) AudioManager.PlayHoverSound();
    }

    protected static void Click()
    {
        if (AudioManager.main.Exists()) AudioManager.PlayClickSound();
    }

    // ---- size, in columns and rows

    public virtual int GetWidth() => 0;
    public virtual int GetHeight() => 0;

    /// <summary>What the gamepad's frame closes in on, as a share of the picture: half a letter larger than the words.</summary>
    public virtual Rect GetHintRect()
    {
        var window = menu.window;
        float rows = window.glyph.Y * GetHeight(), letter = window.text.font.lineHeight;
        var size = new Vector2(window.glyph.X * (menu.width + 1), rows - 2 * window.drop + letter / 2) * View.frag;
        var middle = new Vector2(node.Position.X, node.Position.Y + (window.drop - 1 - rows / 2) * View.frag.Y);
        return new Rect(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
    }

    // ---- every frame

    protected override void Update() => ShowRenderers(visibility > 0);

    void ShowRenderers(bool shown)
    {
        if (renderersEnabled == shown) return;
        renderersEnabled = shown;
        foreach (var renderer in renderers) renderer.enabled = shown;
    }

    // ---- what the menu tells

    /// <summary>The menu is shown: texts and values are asked for.</summary>
    public virtual void Enter() { }
    public virtual void Refresh() { }
    public virtual void Exit() { }
    public virtual void Layout() { }
    public virtual void OnMenuUpdate() { }

    public virtual void OnTap() { }
    public virtual void OnPointerEnter() { }
    public virtual void OnPointerExit() { }
    public virtual void OnPointerPress() { }
    public virtual void OnPointerRelease() { }
    public virtual void OnPointerReleaseAsButton() { }
    public virtual void OnGamepadFocus() { }
    public virtual void OnGamepadDefocus() { }
    public virtual void OnGamepadAction() { }
    public virtual void OnGamepadSelect(Vector2 dir) { }
    /// <summary>True when the menu may go to another row.</summary>
    public virtual bool OnGamepadCycle(float dir) => true;

    // ---- conditions

    public virtual void Lock() => locked = true;
    public virtual void Unlock() => locked = false;
    public bool CheckCondition() => string.IsNullOrEmpty(condition) || IsSo(condition);
    public bool CheckLocked() => !string.IsNullOrEmpty(_locked) && IsSo(_locked);
    bool IsSo(string text) => GameStateManager.CheckCondition(Interpolate((string)Expand(text)), false);

    // ---- what it does

    public virtual void Apply(Action action)
    {
        if (delayed) output = action;
        else action();
    }

    public virtual void ApplyDelayed()
    {
        var held = output;
        output = null;
        held?.Invoke();
    }

    /// <summary>The text itself or, for "|Name" and "|Name:argument", what the provider says: a text or several.</summary>
    public virtual object Expand(string text)
    {
        if (text?.StartsWith(Menu.methodPrefix) != true) return text;
        var pieces = text[Menu.methodPrefix.Length..].Split(':');
        return pieces.Length == 1 ? menu.window.Call(pieces[0]) : menu.window.Call(pieces[0], pieces[1]);
    }

    /// <summary>Tells the provider.</summary>
    public virtual void Invoke(string value)
    {
        if (update?.StartsWith(Menu.methodPrefix) != true) return;
        var window = menu.window;
        switch (update[Menu.methodPrefix.Length..].Split(':'))
        {
            case [var name, var key, ..] when value != null: window.Call(name, key, value); break;
            case [var name, var key, ..]: window.Call(name, key); break;
            case [var name] when value != null: window.Call(name, value); break;
            case [var name]: window.Call(name); break;
        }
    }

    public virtual string Interpolate(string text) => TextUtils.InterpolateGameVariables(text, true);

    /// <summary>The script goes on a frame later at the earliest; the provider has been told by then.</summary>
    public virtual void Queue() => BlockingManager.main.QueueList(ApplyMacros(blocking, macros));

    public virtual string[] ApplyMacros(string[] lines, Dictionary<string, string> macros)
    {
        macros["WIDGET"] = BlockingManager.GetAbsName(node);
        return menu.ApplyMacros(lines, macros);
    }
}
