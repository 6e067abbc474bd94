namespace Clv;

/// <summary>Sizes of the Classic texts, by group, and their typing speed.</summary>
public static class TextSettings
{
    /// <summary>Factor on the typing speed.</summary>
    public static float speed = 2;
    public static TextRules rules;
    /// <summary>Font size of each group, in steps.</summary>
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

    /// <summary>Applies the player's text size, adjusted to the size of the screen.</summary>
    public static void Rescale(int s)
    {
        Init();
        // A portrait screen is as narrow as a small one, so the shorter side counts.
        if (rules?.Match(Math.Min(View.width, View.height)) is { } rule) scale = rule.Scale(s);
        Refresh();
    }

    /// <summary>Updates the look of all texts and symbols. Inactive texts are updated when they become active.</summary>
    public static void Refresh()
    {
        foreach (var text in Stage.FindAll<TextMeta>()) text.ReInstall();
        foreach (var symbol in Stage.FindAll<Symbol>(true)) symbol.ReInstall();
        refreshed = Clock.Time;
        EventManager.TriggerEvent("refresh-text");
    }
}
