namespace Clv;

/// <summary>What the window, the walks and the tests call before the first scene.</summary>
public static class Game
{
    public const string Title = "Corvane Lane Vexel";
    public const string FirstScene = "DuvavurozeVavu";

    public static void Prepare()
    {
        Types.Register(typeof(Game).Assembly);
        CanvasEvents.IsCovered = RaycastUtility.CoversCanvases;
    }

    /// <summary>Reads what the first scenes ask for. Another core can do that while the window opens.</summary>
    public static void ReadAhead()
    {
        Stage.ReadAhead();
        foreach (string language in LanguageNames.all) Resources.Find<LocLanguage>(language, false);
        TextSettings.Init();
        Fonts.FindPixel("Typewriter");
    }
}
