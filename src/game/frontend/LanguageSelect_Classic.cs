namespace Clv;

/// <summary>One language at a time, between two arrows.</summary>
public class LanguageSelect_Classic : Behaviour
{
    /// <summary>Columns that the longest name leaves free.</summary>
    const int room = 4;
    /// <summary>Steps of the size, above what is usual for titles.</summary>
    const int largest = 1;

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
        Enlarge(columns);
        float aside = MathF.Round(label.GetCharSize(null).X * columns * 0.5f);
        prev.SetPixelOffset(new Vector2(-aside, 0));
        next.SetPixelOffset(new Vector2(aside, 0));
        play.SetPixelOffset(new Vector2(0, -play.GetCharSize(null).Y));
    }

    /// <summary>The largest letters of which so many stand side by side.</summary>
    void Enlarge(int columns)
    {
        int scale = largest;
        do
        {
            foreach (var text in new[] { label, prev, next, play })
            {
                var look = text.Get<TextMeta>();
                look.scale = scale;
                look.Install();
            }
        }
        while (label.GetCharSize(null).X * columns > View.width && scale-- > 0);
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
