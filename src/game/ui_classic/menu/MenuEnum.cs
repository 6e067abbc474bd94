/*
 * Shows one value of a list between two arrows and steps through it in a circle. Enter reads the
 * list and the starting index, and Show copies the current entry to the label and the macros.
 * Arrows and gamepad both end in ChangeBy, which moves the cursor, shows the value and then hands
 * Apply the provider call and the commands. LateUpdate places the arrows at the edges of the
 * menu's span.
 */
using System.Globalization;

namespace Clv;

/// <summary>Selects one of several values with two arrows.</summary>
public class MenuEnum : MenuWidget
{
    const string PreviousArrow = "<     ", NextArrow = "     >", PaddedNextArrow = "           >";
    const int ArrowColumns = 4;

    public BitmapText label, prev, next;
    public TextButton prev_b, next_b;
    public string[] enums = [];
    public string initial = "";
    public bool buttonsEnabled;
    public int cursor;
    /// <summary>Width of the widest value so far, in columns. Never shrinks, so that the menu keeps its width.</summary>
    public int widestEnum;
    bool focused;

    protected override void Create()
    {
        base.Create();
        interactive = true;
        (label, prev, next) = (Find("Label").Get<BitmapText>(), Find("Prev").Get<BitmapText>(), Find("Next").Get<BitmapText>());
        (prev_b, next_b) = (prev.Get<TextButton>(), next.Get<TextButton>());
        label.colour = ColorTheme.option;
        (prev_b.response, next_b.response) = (SelectPrev, SelectNext);
        SetButtonsEnabled(false, prev_b, next_b);
    }

    public override void Load(MenuWidgetData data)
    {
        base.Load(data);
        initial = data.initial;
    }

    public override void Enter()
    {
        // A single option such as "|Name" is a provider's method that returns the values;
        // otherwise the options are the list.
        enums = options is [var onlyOption] && onlyOption.StartsWith(Menu.methodPrefix) ? (string[])Expand(onlyOption) : options;
        enums = Array.ConvertAll(enums, Interpolate);
        // A value outside the list shows the nearest entry, but stays as it is until the player changes it.
        _ = int.TryParse(string.IsNullOrEmpty(initial) ? "0" : Interpolate((string)Expand(initial)), CultureInfo.InvariantCulture, out cursor);
        // The inner Max keeps the upper bound at 0 for an empty list, since Clamp throws if the
        // maximum is below the minimum. Text that is not a number has already become 0.
        cursor = Math.Clamp(cursor, 0, Math.Max(enums.Length - 1, 0));
        Show();
        prev.text = PreviousArrow;
        next.text = LocManager.main.activeLanguage.extraPaddingOnEnums ? PaddedNextArrow : NextArrow;
        Refresh();
    }

    void Show()
    {
        // An empty list shows an empty label.
        string value = cursor < enums.Length ? enums[cursor] : "";
        label.text = ApplyLocFixes(value);
        macros["VALUE"] = value;
        macros["INDEX"] = cursor.ToString(CultureInfo.InvariantCulture);
    }

    public override void Refresh() => locked = CheckLocked();

    public virtual void SelectPrev() => ChangeBy(-1);
    public virtual void SelectNext() => ChangeBy(1);

    void ChangeBy(int step)
    {
        // An empty list must stop here, because the remainder below would divide by zero.
        if (!AcceptsInput || enums.Length == 0) return;
        // Adding the length keeps the remainder from going negative: of three values, stepping
        // back from 0 gives (0 - 1 + 3) % 3 = 2, and stepping on from 2 gives 0.
        cursor = (cursor + step + enums.Length) % enums.Length;
        Show();
        Apply(() =>
        {
            // Read when the action runs, so it is the index shown at that moment.
            Invoke(macros["INDEX"]);
            Queue();
        });
    }

    public override void Layout()
    {
        // Measures all values, not just the current one, so that stepping through them does not
        // change the width.
        foreach (string value in enums) widestEnum = Math.Max(widestEnum, GetColumns(label, ApplyLocFixes(value)));
    }

    public override int GetWidth() => widestEnum + ArrowColumns;
    public override int GetHeight() => 1;

    protected override void LateUpdate()
    {
        SetButtonsEnabled(buttonsEnabled = canBePressed, prev_b, next_b);
        if (visibility == 0) return;
        if (focused) prev.colour = next.colour = ColorTheme.focus;
        Fade(label, prev, next);
        // A span of 30 columns at 8 pixels gives a half width of 120. With arrows 48 wide, the
        // offsets are -120 and 72.
        float halfRowWidth = MathF.Floor(menu.window.glyph.X * menu.span / 2), arrowWidth = next.Measure().X, halfValueWidth = label.Measure().X / 2;
        prev.SetPixelOffset(new Vector2(-halfRowWidth, 0));
        next.SetPixelOffset(new Vector2(halfRowWidth - arrowWidth, 0));
        // Together, both arrows accept presses on the whole row: the arrows move when the text size changes, and are small for a finger.
        prev_b.trigger.sidePadding.Y = MathF.Max(halfRowWidth - halfValueWidth - prev.Measure().X, 0) * View.frag.X;
        // Continuing with a value 100 wide, the left arrow gets 120 - 50 - 48 = 22 and this one
        // 120 + 50 - 48 = 122. The two areas meet at the value's left edge, so pressing the value
        // itself steps forward.
        next_b.trigger.sidePadding.X = MathF.Max(halfRowWidth + halfValueWidth - arrowWidth, 0) * View.frag.X;
    }

    void ClearHighlight() => prev.colour = next.colour = ColorTheme.option;

    public override void OnPointerExit() => ClearHighlight();

    public override void OnGamepadFocus()
    {
        focused = true;
        prev_b.onEnter?.Invoke();
        next_b.onEnter?.Invoke();
        PlayHoverSound();
    }

    public override void OnGamepadDefocus()
    {
        focused = false;
        // LateUpdate only sets the focus colour and does not take it back, so it is reset here.
        ClearHighlight();
        prev_b.onExit?.Invoke();
        next_b.onExit?.Invoke();
    }

    public override void OnGamepadSelect(Vector2 dir)
    {
        // Checked before the sound, so a row that refuses input stays silent.
        if (!AcceptsInput) return;
        if (dir.X < 0) SelectPrev();
        else SelectNext();
        PlayClickSound();
    }

    /// <summary>
    /// A positive X counts as right, so the action button steps forward and, by wrapping, reaches
    /// every value.
    /// </summary>
    public override void OnGamepadAction() => OnGamepadSelect(Vector2.UnitX);
}
