using System.Text.RegularExpressions;

namespace Clv;

/// <summary>Checks that text on signs can be translated, and that the English text fits.</summary>
sealed partial class SignTextCheck : IContentCheck
{
    /// <summary>The title of the game is the same in all languages.</summary>
    static readonly string[] kept = ["CORVANE LANE", "VEXEL"];

    public void CheckScene(string scene, List<string> problems)
    {
        if (Stage.All<GameStateManager>(true).Count == 0) return;
        foreach (var text in Stage.All<SdfText>(true).Where(text => text.node.GetInParents<Canvas>() == null))
        {
            var lettering = text.node.Get<LocText>();
            if (string.IsNullOrEmpty(lettering?.tid) && Word().IsMatch(text.text) && !kept.Contains(text.text))
                problems.Add($"{text.node.source}: \"{text.text}\" can't be translated without a LocText that has a \"tid\"");
            if (lettering == null || lettering.availableSize == default) continue;
            string[] parts = lettering.English.Split('\n', lettering.below == null ? 1 : 2);
            Measure(text, parts[0], lettering.availableSize);
            if (parts.Length > 1) Measure(lettering.below, parts[1], lettering.below.node.Get<Rectangle>().Size);
        }

        void Measure(SdfText text, string words, Vector2 room)
        {
            var taken = text.PreferredSize(words);
            if (text.wraps) taken.X = 0;
            if (taken.X > room.X || taken.Y > room.Y) problems.Add(FormattableString.Invariant($"{text.node.source}: \"{words}\" needs {taken.X:0.##} {taken.Y:0.##}, but only has {room.X:0.##} {room.Y:0.##}"));
        }
    }

    /// <summary>Roman numerals and symbols need no translation.</summary>
    [GeneratedRegex(@"(?![IVXLCDM]+$)\p{L}{3}")]
    private static partial Regex Word();
}
