namespace Clv;

/// <summary>Text size of each group, by resolution: the shorter side of the screen in pixels.</summary>
public class TextRules
{
    public class Rule
    {
        public int resolution;
        public Group[] groups = [];

        public Dictionary<string, int> Scale(int s)
        {
            var scale = new Dictionary<string, int>();
            foreach (var group in groups) scale[group.name] = Math.Min(s + group.scale, group.max);
            return scale;
        }
    }

    public class Group
    {
        public string name = "";
        public int scale;
        /// <summary>The largest scale that the group may reach, whatever the player has selected.</summary>
        public int max;
    }

    public Rule[] rules = [];

    public static TextRules Load(TextAsset file) => Json.Read<TextRules>(file);

    public void Init() => rules = [.. rules.OrderBy(r => r.resolution)];

    /// <summary>Returns the rule for this resolution, or for the next lower one. Below the lowest, the highest rule applies.</summary>
    public Rule Match(int resolution) => Array.Find(rules, r => r.resolution == resolution)
        ?? (resolution < rules.FirstOrDefault()?.resolution ? null : Array.FindLast(rules, r => r.resolution < resolution))
        ?? rules.LastOrDefault();
}
