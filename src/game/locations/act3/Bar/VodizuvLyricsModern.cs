/*
 * Draws the lyrics and the option buttons for VodizuvMusicController, which calls it through
 * IVodizuvLyrics. StartSong and EndSong enclose a song: between them the view follows changes of
 * the text scale, and the controller receives the gamepad. ShowOptions stores the callback and the
 * option names, and the click handlers attached in Create pass the chosen name to that callback.
 * The gamepad reaches the same buttons by index, through HighlightOption and Choose.
 */
namespace Clv;

/// <summary>Modern view of the lyrics, with a button for each of the three options.</summary>
public class VodizuvLyricsModern : Behaviour, IVodizuvLyrics
{
    const float MaxFontSize = 40;

    public SdfText lyrics;
    public List<Button> buttons = [];
    public List<SdfText> labels = [];
    Rectangle root;
    readonly string[] optionNames = new string[3];
    Action<string> selectOption;
    /// <summary>
    /// Index of the button highlighted for the gamepad, -1 for none. Change it only through
    /// SetHighlight, which also takes the highlight from the old button.
    /// </summary>
    int highlightedOption = -1;

    protected override void Create()
    {
        DebugManager.Set("lyrics-state", "created");
        root = Get<Rectangle>();
        for (int i = 0; i < buttons.Count; i++)
        {
            // Each handler needs its own copy: the loop has a single i, which equals buttons.Count
            // by the time of a click.
            int index = i;
            (buttons[i].normal, buttons[i].hovered, buttons[i].pressed, buttons[i].disabled) = (ColorTheme.option, ColorTheme.focus, ColorTheme.pressed, ColorTheme.option);
            buttons[i].Clicked += () => selectOption?.Invoke(optionNames[index]);
            buttons[i].Entered += AudioManager.PlayHoverSound;
        }
        ClearOptions();
        SetText("");
        foreach (var label in labels)
        {
            LocManager.main.ApplyLocModernTextSettings(label, true);
            label.font = LocManager.main.activeLanguage.modernFontAsset ?? Fonts.Default;
        }
        UpdateTextSize();
    }

    protected override void Update()
    {
        if (DebugManager.Debug) DebugManager.Set("root-rect", root.Rect);
    }

    public void SetActive(bool active) => node.IsActive = active;

    public void StartSong()
    {
        ModernSettings.scaleUpdated += UpdateTextSize;
        UpdateTextSize();
        // During the song, the gamepad selects the options instead of objects in the scene.
        Gamepad.Add(VodizuvMusicController.main);
        DebugManager.Set("lyrics-state", "start");
    }

    public void EndSong()
    {
        ModernSettings.scaleUpdated -= UpdateTextSize;
        Gamepad.Remove(VodizuvMusicController.main);
        DebugManager.Set("lyrics-state", "end");
    }

    void UpdateTextSize()
    {
        // A setting of 32 stays 32, one of 48 becomes 40.
        float size = MathF.Min(ModernSettings.dialogFontSize, MaxFontSize);
        lyrics.size = size;
        lyrics.weight = GetFontWeight(lyrics);
        foreach (var label in labels) label.size = size;
        // The first label decides the weight for all options, so that they look alike. The list
        // must not be empty.
        int weight = GetFontWeight(labels[0]);
        foreach (var label in labels) label.weight = weight;
    }

    static int GetFontWeight(SdfText text) => FontStrokeUtility.GetClosestFontStroke(text, ModernSettings.viewportStrokeWidth).fontWeight;

    public void SetText(string text) => lyrics.text = text;
    public void SetLyricsAlpha(float alpha) => lyrics.alpha = alpha;

    public void SetOptionsAlpha(float alpha)
    {
        foreach (var label in labels) label.alpha = alpha;
    }

    // ---- options

    public void ShowOptions(VodizuvVerse verse, Action<string> onSelect, bool lyricsVisible)
    {
        selectOption = onSelect;
        for (int i = 0; i < buttons.Count; i++)
        {
            // With two options, the third button finds null here: it is disabled and its label
            // stays empty.
            var option = verse.options.ElementAtOrDefault(i);
            optionNames[i] = option?.name;
            buttons[i].interactable = option != null;
            labels[i].text = option == null ? "" : LocManager.main.FinalLocStringFixes(LocManager.main.Loc(option.hint, option.tid));
        }
    }

    public void ClearOptions()
    {
        SetHighlight(-1);
        foreach (var label in labels) label.text = "";
        foreach (var button in buttons) button.interactable = false;
    }

    /// <summary>Does nothing without a gamepad: buttons highlight themselves under the pointer.</summary>
    public void HighlightOption(int index)
    {
        // The second check also covers OnGamepadEnable, which may ask for option 0 while no
        // options are shown.
        if (!Gamepad.enabled || !buttons[index].interactable) return;
        // Only a move between two options is heard: 0 to 1 plays the sound, but -1 to 0 and a
        // repeated 0 are silent.
        if (highlightedOption >= 0 && highlightedOption != index) AudioManager.PlayHoverSound();
        SetHighlight(index);
    }

    public void Choose(int index)
    {
        // The controller receives the gamepad during the whole song, so this drops presses made
        // while the options are cleared.
        if (!buttons[index].interactable) return;
        AudioManager.PlayClickSound();
        buttons[index].Click();
    }

    public void OnGamepadEnable() => HighlightOption(0);
    public void OnGamepadDisable() => SetHighlight(-1);

    void SetHighlight(int index)
    {
        if (highlightedOption >= 0) buttons[highlightedOption].isHighlighted = false;
        highlightedOption = index;
        if (highlightedOption >= 0) buttons[highlightedOption].isHighlighted = true;
    }
}
