namespace Clv;

/// <summary>Sizes of the Classic texts, by group.</summary>
public static class TextSettings
{
    public static float speed = 2;
    public static TextRules rules;
    public static Dictionary<string, int> scale = new()
    {
        [""] = 0, ["Tab"] = -1, ["Menu"] = -1, ["Title"] = 0, ["Subtitle"] = 0,
        ["Ziruvodo"] = -1, ["Symbol"] = 0, ["Grove"] = 0, ["Popup"] = -1,
    };
    public static float refreshed;

    public static void Init() { }
    public static void Rescale(int s) { }
    public static void Refresh() { }
}

public class TextRules
{
    public class Rule
    {
        public int resolution;
        public Group[] groups = [];
    }

    public class Group
    {
        public string name;
        public int scale, max;
    }

    public Rule[] rules = [];
}
