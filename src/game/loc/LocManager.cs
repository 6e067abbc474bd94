/*
 * Keeps the active language and its lookup tables, which the translating methods of this class
 * read. LoadData fills everything at once from the settings and returns at once while loaded is
 * true, so callers can invoke it before each access. Changing the language only clears that flag,
 * and the next access reloads the tables.
 */
namespace Clv;

/// <summary>Provides texts in the player's language. Its tables are loaded on first use.</summary>
[Order(-95)]
public partial class LocManager : VexelBehavior
{
    public static LocManager main;

    /// <summary>If the scene lists none, all languages are available.</summary>
    public List<LocLanguage> languages = [];
    public TidToSpreadsheetMap tsMap;
    public LocMenuEnum[] menuEnums = [];
    public LocVariableText[] variableTexts = [];
    public Dictionary<string, List<TemplateBake>> templateBakes = [];
    public Dictionary<string, List<TemplateBake>> usedTemplateBakes = [];
    /// <summary>Identifiers by the English name in capitals.</summary>
    public Dictionary<string, string> speakerNameTids = [];
    public bool loaded;
    public Dictionary<string, string> stringDatabase = [];
    LocLanguage _activeLanguage;

    protected override void Create()
    {
        main = this;
        // Languages without a resource are left out here, so a missing one only shows as an
        // exception in GetLanguageByName once it is selected.
        if (languages.Count == 0) languages.AddRange(LanguageNames.all.Select(name => Resources.Find<LocLanguage>(name, false)).Where(found => found != null));
    }

    /// <summary>The settings determine the language: change them before setting this.</summary>
    public LocLanguage activeLanguage
    {
        get
        {
            LoadData();
            return _activeLanguage;
        }
        set
        {
            DebugManager.Log("setting language to: " + value, DebugMask.Loc);
            // A different value only marks the tables as stale. The next LoadData picks the
            // language from GameSettings again and overwrites the one stored here.
            if (value != _activeLanguage) loaded = false;
            _activeLanguage = value;
        }
    }

    public bool NotEnglish => !IsEnglish;
    public bool IsEnglish => activeLanguage.name == LanguageNames.English;
    public bool IsArabic => activeLanguage.name == LanguageNames.Arabic;
    public bool IsThai => activeLanguage.name == LanguageNames.Thai;
    public bool IsTraditionalChinese => activeLanguage.name == LanguageNames.TraditionalChinese;
    public bool IsChinese => IsTraditionalChinese || activeLanguage.name == LanguageNames.SimplifiedChinese;
    public bool isRightToLeftLanguage => IsArabic;
    /// <summary>
    /// Yields the ideographic space U+3000 only if the language asks for it, and never for English.
    /// </summary>
    public char SpaceChar => NotEnglish && activeLanguage.useIdeographicSpace ? '\u3000' : ' ';
    public float GetLineSpacing() => activeLanguage.lineSpacing;

    public LocLanguage GetLanguageByName(string name) =>
        languages.Find(language => language.name == name) ?? throw new KeyNotFoundException($"Couldn't find language named '{name}'");

    public void ForceLoadData()
    {
        loaded = false;
        LoadData();
    }

    /// <summary>
    /// Code that runs before loaded is set must use _activeLanguage: the activeLanguage property
    /// would call this method again without end. If a table is missing, the exception leaves loaded
    /// false, and the next access tries again.
    /// </summary>
    public void LoadData()
    {
        if (loaded) return;
        string name = GameSettings.main.language;
        _activeLanguage = GetLanguageByName(string.IsNullOrEmpty(name) ? LanguageNames.English : name);
        DebugManager.Log("Language: " + _activeLanguage, DebugMask.Loc);

        menuEnums = LocMenuEnum.LoadJson(FindTable("MenuEnumTids"));
        speakerNameTids = LocSpeakerName.LoadJson(FindTable("SpeakerNames"));
        variableTexts = LocVariableText.LoadJson(FindTable("VariableTextTids"));
        templateBakes = TemplateBake.LoadJson(FindTable("ScrambleTemplates"));
        // Each template gets an empty list, because GetTemplateBake indexes this dictionary
        // without a check. A reload therefore also forgets which variants were used.
        usedTemplateBakes = templateBakes.Keys.ToDictionary(id => id, _ => new List<TemplateBake>());
        stringDatabase = [];
        // The pattern is built from speakerNameTids and stringDatabase, so it must be rebuilt
        // after they change.
        unbreakableWords = null;
        // English needs no entries, since callers pass the English text themselves. If an
        // identifier occurs twice, the later text wins.
        if (_activeLanguage.name != LanguageNames.English)
            foreach (var text in LocalizedString.LoadText(_activeLanguage.strings.Text, _activeLanguage.name)) stringDatabase[text.tid] = text.value;
        // The map is optional: PrintLocData copes with null.
        tsMap = Resources.Find<TextAsset>("TSMap", false) is { } map ? Json.Read<TidToSpreadsheetMap>(map) : null;
        loaded = true;
    }

    static TextAsset FindTable(string name) => Resources.Find<TextAsset>(name) ?? throw new FileNotFoundException($"There is no table \"{name}\"");
}
