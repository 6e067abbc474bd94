namespace Clv;

/// <summary>A row of a Classic menu. It fades with its window, may depend on conditions, and passes the player's changes to providers and scripts.</summary>
public abstract class MenuWidget : VexelBehavior
{
    /// <summary>Opacity of a row that is locked.</summary>
    const float LockedOpacity = 0.25f;
    /// <summary>Opacity of a menu whose window is covered by another window.</summary>
    const float CoveredOpacity = 0.1f;

    public Menu menu;
    public string widgetName;
    /// <summary>The provider's method that is called when the player presses the row or changes its value: "|Name" or "|Name:argument".</summary>
    public string update = "";
    public string[] options = [];
    /// <summary>Whether changes only apply when the player leaves the menu.</summary>
    public bool delayed;
    /// <summary>Whether the row is dimmed and ignores input.</summary>
    public bool locked;
    /// <summary>Whether the gamepad can select the row.</summary>
    public bool interactive;
    public string condition = "";
    public bool hidden;
    string _locked = "";
    public string[] blocking = [];
    public Dictionary<string, string> macros = [];
    /// <summary>The action that a delayed row still has to run.</summary>
    public Action output;
    public List<Renderer> renderers;
    public bool renderersEnabled;

    public float fade => locked ? LockedOpacity : 1;

    /// <summary>Opacity from 0 to 1. Only the current menu is visible, and only faintly while another window covers it.</summary>
    public float visibility => !menu.Exists() || !menu.current ? 0 : menu.window.visibility * (menu.window.IsCovered ? CoveredOpacity : 1);

    /// <summary>Whether the row reacts to a press. Not while its menu is closing, so that one press has one effect.</summary>
    public bool AcceptsInput => !locked && menu.Exists() && menu.window.AcceptsInputFor(menu) && menu.window.PressGuard.AcceptsPresses;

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

    // ---- text

    /// <summary>Applies the language's final fixes, which each text that the player reads needs exactly once.</summary>
    protected string ApplyLocFixes(string text) => LocManager.main.FinalLocStringFixes(LocUtility.PostprocessNonEnglishText(text ?? ""));

    /// <summary>Returns the width of a text in columns. Measured, because glyphs of some languages vary in width.</summary>
    protected int GetColumns(BitmapText text, string displayText = null) => (int)MathF.Ceiling(text.Measure(displayText ?? text.text).X / menu.window.glyph.X);

    /// <summary>Returns spaces that fill a width exactly. Hair spaces, which are one pixel wide, fill what normal spaces leave over.</summary>
    protected static string GetSpaces(BitmapText text, float pixels)
    {
        const char Blank = ' ', HairSpace = '\u200A';
        int spaceWidth = (int)text.Measure(Blank.ToString()).X, freePixels = Math.Max((int)pixels, 0);
        return new string(Blank, freePixels / spaceWidth) + new string(HairSpace, freePixels % spaceWidth);
    }

    /// <summary>Called once the menu's size is known. Several lines in a row are as far apart as the rows.</summary>
    public virtual void SetRowHeight(float pixels)
    {
        foreach (var renderer in renderers)
            if (renderer is BitmapText text) text.cell = new Vector2(0, pixels);
    }

    protected void Fade(params BitmapText[] texts)
    {
        foreach (var text in texts) text.tint = Colour.White.Faded(visibility * fade);
    }

    /// <summary>Whether the row accepts the pointer. False as soon as its window is closing.</summary>
    protected bool canBePressed => visibility > 0 && !locked && menu.window.PressGuard.AcceptsPresses;

    /// <summary>Sets the trigger as well, because a button that was never enabled would leave it on.</summary>
    protected static void SetButtonsEnabled(bool areEnabled, params TextButton[] buttons)
    {
        foreach (var button in buttons) button.enabled = button.trigger.enabled = areEnabled;
    }

    protected static void PlayHoverSound()
    {
        if (AudioManager.main.Exists()) AudioManager.PlayHoverSound();
    }

    protected static void PlayClickSound()
    {
        if (AudioManager.main.Exists()) AudioManager.PlayClickSound();
    }

    // ---- size in columns and rows

    public virtual int GetWidth() => 0;
    public virtual int GetHeight() => 0;

    /// <summary>Returns the area that the gamepad's hint frames, as a fraction of the screen.</summary>
    public virtual Rect GetHintRect()
    {
        var window = menu.window;
        float rows = window.glyph.Y * GetHeight(), letterHeight = window.text.font.LineHeight;
        var size = new Vector2(window.glyph.X * (menu.width + 1), rows - 2 * window.TextTopOffset + letterHeight / 2) * View.frag;
        var middle = new Vector2(node.Position.X, node.Position.Y + (window.TextTopOffset - 1 - rows / 2) * View.frag.Y);
        return new Rect(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
    }

    // ---- update

    protected override void Update() => ShowRenderers(visibility > 0);

    void ShowRenderers(bool isVisible)
    {
        if (renderersEnabled == isVisible) return;
        renderersEnabled = isVisible;
        foreach (var renderer in renderers) renderer.enabled = isVisible;
    }

    // ---- menu events

    /// <summary>Requests the row's texts and values.</summary>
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
    /// <summary>Returns whether the menu may select another row.</summary>
    public virtual bool OnGamepadCycle(float dir) => true;

    // ---- conditions

    public virtual void Lock() => locked = true;
    public virtual void Unlock() => locked = false;
    public bool CheckCondition() => string.IsNullOrEmpty(condition) || IsConditionMet(condition);
    public bool CheckLocked() => !string.IsNullOrEmpty(_locked) && IsConditionMet(_locked);
    bool IsConditionMet(string text) => GameStateManager.CheckCondition(Interpolate((string)Expand(text)), false);

    // ---- actions

    public virtual void Apply(Action action)
    {
        if (delayed) output = action;
        else action();
    }

    public virtual void ApplyDelayed()
    {
        var pendingAction = output;
        output = null;
        pendingAction?.Invoke();
    }

    /// <summary>Returns the text itself or, for "|Name" and "|Name:argument", the provider's result: one text or several.</summary>
    public virtual object Expand(string text)
    {
        if (text?.StartsWith(Menu.methodPrefix) != true) return text;
        var pieces = text[Menu.methodPrefix.Length..].Split(':');
        return pieces.Length == 1 ? menu.window.Call(pieces[0]) : menu.window.Call(pieces[0], pieces[1]);
    }

    /// <summary>Calls the provider's method, with the new value unless it is null.</summary>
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

    /// <summary>Queues the row's script.</summary>
    public virtual void Queue() => BlockingManager.main.QueueList(ApplyMacros(blocking, macros));

    public virtual string[] ApplyMacros(string[] lines, Dictionary<string, string> macros)
    {
        macros["WIDGET"] = BlockingManager.GetAbsName(node);
        return menu.ApplyMacros(lines, macros);
    }
}
