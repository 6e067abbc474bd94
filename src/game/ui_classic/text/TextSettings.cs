namespace Clv;

/// <summary>Sizes of the Classic texts, by group.</summary>
public static class TextSettings
{
    /// <summary>How fast texts are typed out.</summary>
    public static float speed = 2;
    public static TextRules rules;
    /// <summary>Steps of the font size.</summary>
    public static Dictionary<string, int> scale = new()
    {
        [""] = 0, ["Tab"] = -1, ["Menu"] = -1, ["Title"] = 0, ["Subtitle"] = 0,
        ["Ziruvodo"] = -1, ["Symbol"] = 0, ["Grove"] = 0, ["Popup"] = -1,
    };
    public static double refreshed;

    public static void Init()
    {
        if (rules != null || Resources.Find<TextAsset>("TextRules") is not { } file) return;
        rules = TextRules.Load(file);
        rules.Init();
    }

    /// <summary>Takes the player's step of the text size to what suits the height of the picture.</summary>
    public static void Rescale(int s)
    {
        Init();
        // A tall picture is as narrow as a small one.
        if (rules?.Match(Math.Min(View.width, View.height)) is { } rule) scale = rule.Scale(s);
        Refresh();
    }

    /// <summary>Dresses all texts anew. Those that are away catch up when they come back.</summary>
    public static void Refresh()
    {
        foreach (var text in Stage.All<TextMeta>()) text.ReInstall();
        foreach (var symbol in Stage.All<Symbol>(true)) symbol.ReInstall();
        refreshed = Clock.Time;
        EventManager.TriggerEvent("refresh-text");
    }
}
