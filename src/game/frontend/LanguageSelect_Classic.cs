namespace Clv;

/// <summary>The language selection in the Classic style: one language at a time, between two arrows.</summary>
public class LanguageSelect_Classic : Behaviour
{
    /// <summary>Distance between the arrows in addition to the longest name, in columns.</summary>
    const int FreeColumns = 4;

    public BitmapText label, prev, next, play;
    public TextButton prev_b, next_b, play_b;
    public int cursor;
    public List<LocLanguage> languages = [];

    /// <summary>Removes a pause menu that was kept from an earlier scene, because its texts are in the previous language.</summary>
    protected override void Create()
    {
        VexelMenu.main.OrNull()?.node.Destroy();
        VexelMenu.main = null;
    }

    protected override void Start()
    {
        (label, prev, next, play) = (FindText("Label"), FindText("Prev"), FindText("Next"), FindText("Play"));
        foreach (var text in new[] { label, prev, next }) text.InstantiateMaterials();
        (prev_b, next_b, play_b) = (prev.Get<TextButton>(), next.Get<TextButton>(), play.Get<TextButton>());
        (prev_b.response, next_b.response, play_b.response) = (SelectPrev, SelectNext, ContinueToGame);
        (prev.text, next.text, play.text) = ("<", ">", "E");
        languages = LocManager.main.languages.FindAll(language => language.visibleToPlayer && language.HasGlyphs(true));
        Show(Math.Max(0, languages.FindIndex(language => language.name == GameSettings.main.language)));
        Gamepad.Add(this);
        Layout();
        EventManager.AddEventListener("refresh-text", Layout);

        BitmapText FindText(string name) => Find(name).Get<BitmapText>();
    }

    protected override void OnDestroyed()
    {
        if (EventManager.main.Exists()) EventManager.RemoveEventListener("refresh-text", Layout);
    }

    void Show(int index)
    {
        cursor = Maths.Mod(index, languages.Count);
        label.text = languages[cursor].displayName;
    }

    public void SelectPrev() => Show(cursor - 1);
    public void SelectNext() => Show(cursor + 1);

    /// <summary>Selects the text size, and leaves room for the longest name between the arrows, so that they do not move with each language.</summary>
    public void Layout()
    {
        int columns = languages.Max(language => language.displayName.Length) + FreeColumns;
        float maxColumnWidth = MathF.Min(View.width * 0.85f, View.height * 1.15f) / columns;
        SetTextSize(1, 1);
        for (int scale = 0; label.GetCharSize(null).X > maxColumnWidth && scale > -3; scale--) SetTextSize(scale, 1);
        SetTextSize(label.Get<TextMeta>().scale, Math.Max(1, (int)(maxColumnWidth / label.GetCharSize(null).X)));
        float columnWidth = label.GetCharSize(null).X, arrowOffset = MathF.Round(MathF.Min(columnWidth * columns, View.width - 2 * columnWidth) / 2);
        prev.SetPixelOffset(new Vector2(-arrowOffset, 0));
        next.SetPixelOffset(new Vector2(arrowOffset, 0));
        play.SetPixelOffset(new Vector2(0, -play.GetCharSize(null).Y));
    }

    /// <summary>Sets the size in steps of the font, and how many times larger its glyphs are drawn.</summary>
    void SetTextSize(int scale, int magnification)
    {
        foreach (var text in new[] { label, prev, next, play })
        {
            var textMeta = text.Get<TextMeta>();
            textMeta.scale = scale;
            textMeta.Install();
            text.characterSize = magnification;
        }
    }

    // ---- gamepad

    /// <summary>Draws a frame around the lower button, which continues to the game.</summary>
    public void OnGamepadEnable()
    {
        var (rect, offset) = (play.GetViewportRect(), play.GetPixelOffset() * View.frag);
        var margin = play.GetCharSize(null).Y / 2 * View.frag;
        Hint.Drop(new Rect(rect.X + offset.X - margin.X, rect.Y + offset.Y - margin.Y, rect.Width + 2 * margin.X, rect.Height + 2 * margin.Y));
    }

    public void OnGamepadDisable()
    {
        Hint.None();
        play.colour = ColorTheme.option;
    }

    protected override void LateUpdate()
    {
        if (Gamepad.Live(this)) play.colour = ColorTheme.focus;
    }

    public void OnGamepadSelect(Vector2 dir)
    {
        if (dir.X < 0) SelectPrev();
        else SelectNext();
        AudioManager.PlayClickSound();
    }

    public void OnGamepadAction() => ContinueToGame();

    public void ContinueToGame()
    {
        Hint.None();
        foreach (var text in new[] { label, prev, next, play }) text.node.IsActive = false;
        GameSettings.main.language = languages[cursor].name;
        GameSettings.ApplyLanguageSettings();
        GameSettings.SaveSettings();
        Stage.LoadScene(GlobalPersistentState.openingTitleSceneName);
    }
}
