namespace Clv;

/// <summary>What lies between the start of the program and the language screen.</summary>
public static class FirstScenes
{
    /// <summary>Reads what they ask for. Another core can do that while the window opens.</summary>
    public static void Preload()
    {
        Stage.Preload();
        foreach (string language in LanguageNames.all) Resources.Find<LocLanguage>(language, false);
        TextSettings.Init();
        Fonts.FindPixel("Typewriter");
    }
}
