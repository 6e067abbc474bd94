namespace Clv;

/// <summary>Asks for the language, in English, and remembers what it was before.</summary>
public class LanguageSelect : Behaviour
{
    public static LanguageSelect main;
    public Node classicVersion, modernVersion;
    public string previousLanguage;

    protected override void Create()
    {
        main = this;
        previousLanguage = GameSettings.main.language;
        SpeakEnglish();
    }

    static void SpeakEnglish()
    {
        GameSettings.main.language = LanguageNames.English;
        GameSettings.ApplyLanguageSettings();
    }

    protected override void Start() => (GameSettings.main.epoch == Epoch.Modern ? modernVersion : classicVersion).Active = true;
}
