namespace Clv;

/// <summary>How large each group of texts is drawn, for the heights that a picture may have.</summary>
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
        /// <summary>The largest scale that the player's step may reach.</summary>
        public int max;
    }

    public Rule[] rules = [];

    public static TextRules Load(TextAsset file) => Json.Read<TextRules>(file);

    public void Init() => rules = [.. rules.OrderBy(r => r.resolution)];

    /// <summary>The rule for this height, or the largest one below it; the largest of all when it lies outside.</summary>
    public Rule Match(int res) => Array.Find(rules, r => r.resolution == res)
        ?? (res < rules.FirstOrDefault()?.resolution ? null : Array.FindLast(rules, r => r.resolution < res))
        ?? rules.LastOrDefault();
}
