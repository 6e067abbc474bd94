namespace Clv;

/// <summary>One language at a time, between two arrows.</summary>
public class LanguageSelect_Classic : Behaviour
{
    /// <summary>Columns that the longest name leaves free.</summary>
    const int room = 4;
    /// <summary>Of the picture's width, between the arrows.</summary>
    const float share = 0.6f;

    public BitmapText label, prev, next, play;
    public TextButton prev_b, next_b, play_b;
    public int cursor;
    public List<LocLanguage> languages = [];

    protected override void Start()
    {
        (label, prev, next, play) = (Text("Label"), Text("Prev"), Text("Next"), Text("Play"));
        foreach (var text in new[] { label, prev, next }) text.InstantiateMaterials();
        (prev_b, next_b, play_b) = (prev.Get<TextButton>(), next.Get<TextButton>(), play.Get<TextButton>());
        (prev_b.response, next_b.response, play_b.response) = (SelectPrev, SelectNext, ContinueToGame);
        (prev.text, next.text, play.text) = ("<", ">", "E");
        languages = LocManager.main.languages.FindAll(language => language.visibleToPlayer);
        Show(Math.Max(0, languages.FindIndex(language => language.name == GameSettings.main.language)));
        Gamepad.Add(this);
        Layout();
        EventManager.AddEventListener("refresh-text", Layout);

        BitmapText Text(string name) => Find(name).Get<BitmapText>();
    }

    protected override void Destroyed()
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

    /// <summary>The arrows keep clear of the longest name, so that they stay where they are.</summary>
    public void Layout()
    {
        int columns = languages.Max(language => language.displayName.Length) + room;
        var texts = new[] { label, prev, next, play };
        foreach (var text in texts) text.characterSize = 1;
        int size = Math.Max(1, (int)(View.width * share / (columns * label.GetCharSize(null).X)));
        foreach (var text in texts) text.characterSize = size;
        float column = label.GetCharSize(null).X, aside = MathF.Round(MathF.Min(column * columns, View.width - 2 * column) / 2);
        prev.SetPixelOffset(new Vector2(-aside, 0));
        next.SetPixelOffset(new Vector2(aside, 0));
        play.SetPixelOffset(new Vector2(0, -play.GetCharSize(null).Y));
    }

    // ---- gamepad

    public void OnGamepadSelect(Vector2 dir)
    {
        if (dir.X < 0) SelectPrev();
        else SelectNext();
        AudioManager.PlayClickSound();
    }

    public void OnGamepadAction() => ContinueToGame();

    public void ContinueToGame()
    {
        foreach (var text in new[] { label, prev, next, play }) text.node.Active = false;
        GameSettings.main.language = languages[cursor].name;
        GameSettings.ApplyLanguageSettings();
        GameSettings.SaveSettings();
        Stage.LoadScene(GlobalPersistentState.openingTitleSceneName);
    }
}
