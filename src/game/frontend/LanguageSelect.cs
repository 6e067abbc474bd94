namespace Clv;

/// <summary>Asks for the language, in English, and remembers what it was before.</summary>
public class LanguageSelect : StyleVariants
{
    public static LanguageSelect main;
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
}
