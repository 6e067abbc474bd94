/*
 * A question with two answers, drawn as three texts: yes, a dot and no. Enter chooses the wording,
 * and LateUpdate centres the three by their measured widths. The buttons lead to SelectYea and
 * SelectNay, which share Answer: it passes "true" or "false" to the provider's method and queues
 * only the script line that belongs to that answer.
 */
namespace Clv;

/// <summary>Yes and no side by side. Without texts of its own the row uses a random pair.</summary>
public class MenuConfirm : MenuWidget
{
    const string Dot = "•";

    public static readonly string[][] sayings =
    [
        ["yes", "no"], ["ok", "nevermind"], ["always", "never"], ["sure", "nope"], ["yea", "nay"], ["maybe", "maybe not"], ["yes i'm sure", "stop yelling at me!"],
    ];

    public BitmapText div, yea, nay;
    public TextButton yea_b, nay_b;
    public bool buttonsEnabled;
    /// <summary>Whether the gamepad is on "no", not on "yes".</summary>
    public bool selection;
    bool focused;

    protected override void Create()
    {
        base.Create();
        interactive = true;
        (div, yea, nay) = (Find("Div").Get<BitmapText>(), Find("Yea").Get<BitmapText>(), Find("Nay").Get<BitmapText>());
        (yea_b, nay_b) = (yea.Get<TextButton>(), nay.Get<TextButton>());
        (yea_b.response, nay_b.response) = (SelectYea, SelectNay);
        SetButtonsEnabled(false, yea_b, nay_b);
    }

    public override void Enter()
    {
        // A single option such as "|Name" is a provider's method that returns the answers;
        // otherwise the options are the answers themselves.
        var answers = options is [var onlyOption] && onlyOption.StartsWith(Menu.methodPrefix) ? (string[])Expand(onlyOption) : options;
        // Drawn again on each Enter, so the wording can change between visits.
        if (answers.Length < 2) answers = SharedRandom.Pick(sayings);
        div.text = Dot;
        yea.text = ApplyLocFixes(LocUtility.ToUpper(Interpolate(answers[0]))) + " ";
        nay.text = " " + ApplyLocFixes(LocUtility.ToUpper(Interpolate(answers[1])));
    }

    public virtual void SelectYea() => Answer("true", 0);
    public virtual void SelectNay() => Answer("false", 1);

    void Answer(string value, int line)
    {
        if (!AcceptsInput) return;
        Apply(() =>
        {
            Invoke(value);
            var lines = ApplyMacros(blocking, macros);
            if (line < lines.Length) BlockingManager.main.QueueScript(lines[line]);
        });
    }

    /// <summary>
    /// Rounds up to whole columns: 150 pixels at 8 per column are 18.75, so 19.
    /// </summary>
    public override int GetWidth() => (int)MathF.Ceiling((yea.Measure().X + div.Measure().X + nay.Measure().X) / menu.window.glyph.X);
    public override int GetHeight() => 1;

    protected override void LateUpdate()
    {
        SetButtonsEnabled(buttonsEnabled = canBePressed, yea_b, nay_b);
        if (visibility == 0) return;
        if (focused) (yea.colour, nay.colour) = selection ? (ColorTheme.option, ColorTheme.focus) : (ColorTheme.focus, ColorTheme.option);
        Fade(yea, div, nay);
        // With widths of 40, 10 and 50, the offsets become -50, -10 and 0. Measured every frame,
        // so they follow a change of text or size.
        float a = yea.Measure().X, b = a + div.Measure().X, left = -MathF.Floor((b + nay.Measure().X) / 2);
        yea.SetPixelOffset(new Vector2(left, 0));
        div.SetPixelOffset(new Vector2(left + a, 0));
        nay.SetPixelOffset(new Vector2(left + b, 0));
    }

    public override void OnPointerExit() => yea.colour = nay.colour = ColorTheme.option;

    public override void OnGamepadFocus()
    {
        (focused, selection) = (true, false);
        yea_b.OnPointerEnter();
    }

    public override void OnGamepadDefocus()
    {
        focused = false;
        // Both are left, because either answer may be the highlighted one.
        yea_b.OnPointerExit();
        nay_b.OnPointerExit();
    }

    public override void OnGamepadSelect(Vector2 dir)
    {
        // With two answers, left and right both mean the other one, so the direction is ignored.
        selection = !selection;
        (selection ? yea_b : nay_b).OnPointerExit();
        (selection ? nay_b : yea_b).OnPointerEnter();
    }

    public override void OnGamepadAction()
    {
        PlayClickSound();
        (selection ? nay_b : yea_b).OnPointerReleaseAsButton();
    }
}
