/*
 * Rows with a single text that run commands, leave the menu or switch a value when pressed. Enter
 * builds the text, the menu then measures it, and SetRowHeight fits the row to the resulting
 * width, so it needs a finished measurement. Presses by pointer, tap and gamepad meet in Choose,
 * which calls the virtual OnSelect. That hands Apply an action that calls the provider's method
 * first and queues the script commands second.
 */
namespace Clv;

/// <summary>A row that runs an action when it is pressed.</summary>
public class MenuButton : MenuWidget
{
    public BitmapText text;
    public TextButton button;
    public string source = "", tid = "";
    /// <summary>Whether the row is highlighted as the gamepad's selection.</summary>
    bool focused;

    protected override void Create()
    {
        base.Create();
        interactive = true;
        text = myText;
        button = Get<TextButton>();
        // Stays off until LateUpdate copies canBePressed to it.
        SetButtonsEnabled(false, button);
    }

    public override void Load(MenuWidgetData data)
    {
        base.Load(data);
        (source, tid) = (data.text, data.tid);
    }

    /// <summary>Returns the text in the player's language, before the language's final fixes.</summary>
    protected string Label() => Interpolate((string.IsNullOrEmpty(tid) ? (string)Expand(source) : LocManager.main.Loc(source, tid)) ?? "");

    public override void Enter()
    {
        text.text = ApplyLocFixes(Label());
        text.colour = ColorTheme.option;
    }

    public override int GetWidth() => GetColumns(text);
    public override int GetHeight() => (int)text.GetColsRows().Y;

    /// <summary>Extends the area that can be pressed to the whole row, because short words are hard to hit.</summary>
    public override void SetRowHeight(float pixels)
    {
        base.SetRowHeight(pixels);
        // Half of the free width, never negative: a menu 20 columns wide with 8-pixel glyphs has
        // 160 pixels, so a text of 100 leaves 30. View.frag.X then scales the pixels.
        button.trigger.padding.X = MathF.Max(menu.width * menu.window.glyph.X - text.Measure().X, 0) / 2 * View.frag.X;
    }

    /// <summary>
    /// A plain button has no value to pass, hence the null; MenuToggle passes its new state
    /// instead.
    /// </summary>
    public virtual void OnSelect() => Apply(() =>
    {
        Invoke(null);
        Queue();
    });

    void Choose()
    {
        if (!AcceptsInput) return;
        // Selecting before acting lets the menu return to this row if it is entered again with
        // keepsSelection.
        menu.Select(this);
        OnSelect();
    }

    protected override void LateUpdate()
    {
        SetButtonsEnabled(canBePressed, button);
        // Repeated every frame, so a pointer that leaves the row cannot remove the gamepad's
        // highlight for long.
        if (focused) text.colour = ColorTheme.focus;
        Fade(text);
    }

    public override void OnPointerExit() => text.colour = ColorTheme.option;
    public override void OnPointerReleaseAsButton() => Choose();

    public override void OnTap()
    {
        if (AcceptsInput) PlayClickSound();
        Choose();
    }

    public override void OnGamepadFocus()
    {
        focused = true;
        PlayHoverSound();
    }

    public override void OnGamepadDefocus()
    {
        focused = false;
        text.colour = ColorTheme.option;
    }

    public override void OnGamepadAction()
    {
        // Needs no check of its own, because Menu.OnGamepadAction has already tested AcceptsInput.
        PlayClickSound();
        Choose();
    }
}

/// <summary>Returns to the parent menu, or closes the window if the menu has no parent.</summary>
public class MenuClose : MenuButton
{
    public static MenuWidget Create(Menu menu) => MenuWidgetData.Create(menu, "Close", "Close");

    protected override void Create()
    {
        base.Create();
        source = DialogManager.DEFAULT_END_BUTTON_TEXT;
    }

    public override void Load(MenuWidgetData data)
    {
        base.Load(data);
        // Repeated because the base method has just overwritten source with the text from the
        // data.
        source = DialogManager.DEFAULT_END_BUTTON_TEXT;
    }

    public override void Queue()
    {
        // The row's own commands go first, ahead of the one that leaves the menu.
        base.Queue();
        string line = menu.parent.Exists() ? "Menu Message [WINDOW] Enter [PARENT]" : "Menu Message [WINDOW] Exit";
        BlockingManager.main.QueueList(ApplyMacros([line], macros));
    }
}

/// <summary>Switches a value on or off.</summary>
public class MenuToggle : MenuButton
{
    /// <summary>
    /// GetWidth counts only the unselected form, so a wider selected form would not be included in
    /// the menu's width.
    /// </summary>
    public static string selected = " [×]", unselected = " [ ]";

    public bool toggled;
    public string label = "", initial = "";

    public override void Load(MenuWidgetData data)
    {
        base.Load(data);
        initial = data.initial;
    }

    public override void Enter()
    {
        base.Enter();
        // Must be read before UpdateText, while the text is still the bare label without padding
        // and checkbox.
        label = text.text;
        // Only the exact text "true" switches it on. Without an initial value the toggle keeps its
        // state from the last visit.
        if (!string.IsNullOrEmpty(initial)) toggled = Interpolate((string)Expand(initial)) == "true";
        UpdateText();
        Refresh();
    }

    public override void Refresh() => locked = CheckLocked();

    string Checkbox => toggled ? selected : unselected;

    /// <summary>Does not count the padding before the checkbox.</summary>
    public override int GetWidth() => GetColumns(text, label + unselected);

    public override void SetRowHeight(float pixels)
    {
        // Comes first because the base method measures the finished text, and menu.span is known
        // only after all rows have been measured.
        UpdateText();
        base.SetRowHeight(pixels);
    }

    /// <summary>
    /// Pads the checkbox to the right edge: a span of 20 columns at 8 pixels is 160, so label and
    /// checkbox of 100 leave 60 pixels for spaces.
    /// </summary>
    void UpdateText() => text.text = label + GetSpaces(text, menu.span * menu.window.glyph.X - text.Measure(label + Checkbox).X) + Checkbox;

    public override void OnSelect()
    {
        if (locked) return;
        toggled = !toggled;
        // Fixed outside the action, so the action reports the state of this press whenever it
        // runs.
        string value = toggled ? "true" : "false";
        UpdateText();
        Apply(() =>
        {
            Invoke(value);
            macros["VALUE"] = value;
            Queue();
        });
    }
}
