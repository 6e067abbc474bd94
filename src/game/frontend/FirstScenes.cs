namespace Clv;

/// <summary>Preparation for the scenes from the program's start to the language selection.</summary>
public static class FirstScenes
{
    /// <summary>Loads what these scenes need. Can run on another thread while the window opens.</summary>
    public static void Preload()
    {
        Stage.Preload();
        foreach (string language in LanguageNames.all) Resources.Find<LocLanguage>(language, false);
        TextSettings.Init();
        Fonts.FindPixel("Typewriter");
    }
}
