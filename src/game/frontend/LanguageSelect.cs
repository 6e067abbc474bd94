namespace Clv;

/// <summary>The language selection. It switches to English, and stores the previous language.</summary>
public class LanguageSelect : StyleVariants
{
    public static LanguageSelect main;
    public string previousLanguage;

    protected override void Create()
    {
        main = this;
        previousLanguage = GameSettings.main.language;
        SwitchToEnglish();
    }

    static void SwitchToEnglish()
    {
        GameSettings.main.language = LanguageNames.English;
        GameSettings.ApplyLanguageSettings();
    }
}
