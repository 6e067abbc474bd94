namespace Clv;

/// <summary>Asks for the language, in English, and remembers what it was before.</summary>
public class LanguageSelect : EitherStyle
{
    public static LanguageSelect main;
    public string previousLanguage;

    protected override void Create()
    {
        main = this;
        previousLanguage = GameSettings.main.language;
        SpeakEnglish();
    }

    /// <summary>Who begins with a gamepad in hand sits farther away, and reads larger letters until he wants others.</summary>
    public void SuitReader()
    {
        if (previousLanguage == "" && InputManager.device == InputManager.Device.Gamepad && InputHelp.gamepadPresent) GameSettings.main.textSize = GameSettings.textSizeOptions["Lion"];
    }

    static void SpeakEnglish()
    {
        GameSettings.main.language = LanguageNames.English;
        GameSettings.ApplyLanguageSettings();
    }
}
