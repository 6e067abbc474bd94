using System.Text.RegularExpressions;

namespace Clv;

/// <summary>Checks that text on signs can be translated, and that the English text fits.</summary>
sealed partial class SignTextCheck : IContentCheck
{
    /// <summary>The title of the game is the same in all languages.</summary>
    static readonly string[] untranslatable = ["CORVANE LANE", "VEXEL"];

    public void CheckScene(string scene, List<string> problems)
    {
        if (Stage.FindAll<GameStateManager>(true).Count == 0) return;
        foreach (var text in Stage.FindAll<SdfText>(true).Where(text => text.node.GetInParents<Canvas>() == null))
        {
            var localisedText = text.node.Get<LocText>();
            if (string.IsNullOrEmpty(localisedText?.tid) && TranslatableWord().IsMatch(text.text) && !untranslatable.Contains(text.text))
                problems.Add($"{text.node.source}: \"{text.text}\" can't be translated without a LocText that has a \"tid\"");
            if (localisedText == null || localisedText.availableSize == default) continue;
            string[] parts = localisedText.English.Split('\n', localisedText.otherLines == null ? 1 : 2);
            CheckSize(text, parts[0], localisedText.availableSize);
            if (parts.Length > 1) CheckSize(localisedText.otherLines, parts[1], localisedText.otherLines.node.Get<Rectangle>().Size);
        }

        void CheckSize(SdfText text, string words, Vector2 availableSize)
        {
            var neededSize = text.GetPreferredSize(words);
            if (text.wraps) neededSize.X = 0;
            if (neededSize.X > availableSize.X || neededSize.Y > availableSize.Y) problems.Add(FormattableString.Invariant($"{text.node.source}: \"{words}\" needs {neededSize.X:0.##} {neededSize.Y:0.##}, but only has {availableSize.X:0.##} {availableSize.Y:0.##}"));
        }
    }

    /// <summary>Finds three letters in a row that are not the end of a Roman numeral.</summary>
    [GeneratedRegex(@"(?![IVXLCDM]+$)\p{L}{3}")]
    private static partial Regex TranslatableWord();
}
