/*
 * Draws the lyrics as one wrapped text and the options as a stack of buttons, placed in view
 * coordinates from 0 to 1. ShowOptions rebuilds the buttons, which start invisible until
 * SetOptionsAlpha gives them their fade level. Pointer, gamepad and HighlightOption all lead to a
 * button's enter and exit handlers, which keep activeOption, the hint and the translated caption
 * in step. Choosing an option passes its name to the onSelect callback.
 */
namespace Clv;

/// <summary>Classic view of the lyrics. Options are shown in English, as they are sung, and the highlighted one is translated in a subtitle.</summary>
public class VodizuvLyricsClassic : Behaviour, IVodizuvLyrics
{
    /// <summary>Vertical centre of the options while no lyrics are visible, from 0 (bottom) to 1 (top).</summary>
    const float OptionsCentreY = 0.75f;
    /// <summary>The options never reach higher than this, from 0 (bottom) to 1 (top).</summary>
    const float MaxOptionsTop = 0.95f;

    public TextMeta lyricsMeta;
    public List<TextButton> optionButtons = [];
    int activeOption = -1;
    Hint hint;
    /// <summary>
    /// Last fade level of the options, kept so that HighlightOption can recolour them without
    /// changing it.
    /// </summary>
    float alpha;

    static bool NeedsCaptions => !LocManager.main.IsEnglish;

    public void SetActive(bool active) => node.IsActive = active;
    public void StartSong() => Gamepad.Add(VodizuvMusicController.main);
    public void EndSong() => Gamepad.Remove(VodizuvMusicController.main);

    public void SetText(string text) => lyricsMeta.SetText(lyricsMeta.Wrap(text, GetMaxLineWidth(lyricsMeta)));
    public void SetLyricsAlpha(float alpha) => lyricsMeta.render.material.colour = Colour.White with { A = alpha };

    public void SetOptionsAlpha(float alpha)
    {
        this.alpha = alpha;
        for (int i = 0; i < optionButtons.Count; i++) optionButtons[i].text.colour = (i == activeOption ? ColorTheme.focus : ColorTheme.option) with { A = alpha };
    }

    // ---- options

    public void ShowOptions(VodizuvVerse verse, Action<string> onSelect, bool lyricsVisible)
    {
        ClearOptions();
        foreach (var option in verse.options) optionButtons.Add(CreateButton(option, onSelect));
        // Upper edge of the stack, half its height above the centre: three options of 0.05 each
        // give 0.075 + 0.75 = 0.825. Each button then lowers top by its own height.
        float top = optionButtons.Sum(b => GetHeight(b.text)) / 2 + OptionsCentreY;
        if (lyricsVisible) top -= GetHeight(lyricsMeta.mesh) + GetLineHeight(lyricsMeta.mesh);
        // The cap moves the whole stack down, because every position is counted from top.
        top = MathF.Min(top, MaxOptionsTop);
        foreach (var button in optionButtons)
        {
            button.node.Position = new Vector3(0.5f, top, 0);
            top -= GetHeight(button.text);
        }
    }

    TextButton CreateButton(VodizuvVerseOption option, Action<string> onSelect)
    {
        var buttonNode = Templates.Create("VodizuvButtonClassic", node);
        // The button is not in the list yet, so the count is its future index. The handlers keep
        // this number, so the list must not be reordered afterwards.
        int index = optionButtons.Count;
        buttonNode.name = "song-option-" + index;
        var meta = buttonNode.Get<TextMeta>();
        meta.SetText(meta.Wrap(option.hint, GetMaxLineWidth(meta)));
        var button = buttonNode.Get<TextButton>();
        button.text.colour = ColorTheme.option with { A = 0 };
        button.response = () => onSelect(option.name);
        button.onEnter = () =>
        {
            SetActiveOption(index);
            if (NeedsCaptions) Subtitler.main.Set(LocManager.main.Loc(option.hint, option.tid), Subtitler.main.layer_loc, float.PositiveInfinity);
        };
        button.onExit = () =>
        {
            activeOption = -1;
            ClearHint();
            if (NeedsCaptions) Subtitler.main.ClearLoc();
        };
        return button;
    }

    /// <summary>In pixels, with a margin of one glyph on either side.</summary>
    static float GetMaxLineWidth(TextMeta meta) => View.width - 2 * meta.GetCharSize("").X;
    /// <summary>
    /// A fraction of the view height, the unit of the button positions: a 24-pixel line in a
    /// 720-pixel view is 0.033.
    /// </summary>
    static float GetLineHeight(BitmapText text) => text.GetCharSize("").Y / View.height;
    static float GetHeight(BitmapText text) => GetLineHeight(text) * text.GetColsRows().Y;

    public void ClearOptions()
    {
        foreach (var button in optionButtons) button.node.Destroy();
        optionButtons.Clear();
        activeOption = -1;
        ClearHint();
    }

    public void HighlightOption(int index)
    {
        if (index >= optionButtons.Count) return;
        optionButtons[index].OnPointerEnter();
        SetOptionsAlpha(alpha);
    }

    /// <summary>Moves the highlight to an option that the pointer or the gamepad has entered.</summary>
    void SetActiveOption(int index)
    {
        // The old option has to leave first, because its onExit sets activeOption to -1 and clears
        // the hint, which would undo the two lines below.
        if (activeOption >= 0 && activeOption != index) optionButtons[activeOption].OnPointerExit();
        activeOption = index;
        hint = Hint.Drop(optionButtons[index].text.GetViewportRect());
    }

    public void Choose(int index)
    {
        if (index >= optionButtons.Count) return;
        AudioManager.PlayClickSound();
        optionButtons[index].OnPointerReleaseAsButton();
        ClearHint();
    }

    public void OnGamepadEnable()
    {
        // Every option is left before the first is highlighted, as the pointer may still rest on
        // one.
        foreach (var button in optionButtons) button.OnPointerExit();
        if (optionButtons.Count > 0) HighlightOption(0);
    }

    public void OnGamepadDisable()
    {
        if (activeOption >= 0) optionButtons[activeOption].OnPointerExit();
    }

    void ClearHint()
    {
        hint.OrNull()?.Clear();
        hint = null;
    }
}
