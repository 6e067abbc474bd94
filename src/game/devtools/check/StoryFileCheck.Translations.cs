using System.Text.RegularExpressions;
using System.Xml.Linq;
using static Clv.CodeNames;

namespace Clv;

// Checks the texts that players read, in all languages.
sealed partial class StoryFileCheck
{
    /// <summary>Checks that menus have texts, and that languages only translate texts that exist in English.</summary>
    void Translations()
    {
        var said = Texts();
        // Many identifiers are composed of a table and a number.
        var tables = said.Where(text => text.Contains(".json|") || text.EndsWith('|')).Select(text => text[..(text.IndexOf('|') + 1)]).ToHashSet();
        foreach (var file in Resources.TextsIn("Menus").Except(MenuCheck.Files))
        {
            var messages = new MessageResource(file.name, true).messages;
            if (messages.Count == 0) story.Report(file.path, "This menu has no texts");
            said.UnionWith(messages.Values.Select(message => message.tid));
        }
        foreach (var menu in MenuCheck.Files) Try(menu, file => said.UnionWith(MenuCheck.Identifiers(file)));
        var english = new List<(string tid, string us, TextAsset file)>();
        foreach (var file in Resources.TextsIn("").Where(file => !file.path.StartsWith(Languages)))
        {
            foreach (Match match in Identifier().Matches(file.text)) (match.Value.EndsWith('{') ? tables : said).Add(match.Value.TrimEnd('{'));
            Try(file, _ => english.AddRange(Identified(file)));
        }
        foreach (var file in Played().Where(file => file.path.EndsWith(".xml"))) Try(file, _ => Unidentified(file, said));
        foreach (string table in new[] { "Manifest", "SpeakerNames" }) Try(table, file => Unnamed(file, said));
        foreach (var shared in english.Select(text => text with { us = Placeholder().Replace(text.us, "") }).GroupBy(text => text.tid))
            if (shared.FirstOrDefault(text => text.us != shared.First().us) is { file: not null } other)
                story.Report(Line(other.file, shared.Key), $"\"{shared.Key}\" identifies several texts: {string.Join(", ", shared.Select(text => text.us).Distinct())}");
        var marks = english.DistinctBy(text => text.tid).ToDictionary(text => text.tid, text => Marks(text.us));
        foreach (var file in Resources.TextsIn(Languages))
            Try(file, _ =>
            {
                foreach (var text in file.Xml.Elements("text"))
                    if ((string)text.Attribute("tid") is not { } tid) story.Report(Line(file, text), "This text needs a \"tid\"");
                    else if (!said.Contains(tid) && !tables.Any(tid.StartsWith)) story.Report(Line(file, text), $"There is no English text with the identifier \"{tid}\"{Spelling.Suggest(tid, said)}");
                    else Translation(text, marks.GetValueOrDefault(tid), Line(file, text));
            });
    }

    /// <summary>Reports languages that are missing in the code's lists. Each list has an order of its own and cannot be read from the files.</summary>
    void LanguageLists()
    {
        foreach (var list in new[] { typeof(LanguageNames), typeof(LanguageSelect_Modern), typeof(UserID) })
        {
            var listed = All.Where(mention => mention.By == list).Select(mention => mention.Text).ToHashSet();
            foreach (string language in Resources.Names(typeof(LocLanguage)).Where(name => !listed.Contains(name)))
                story.Report($"{Languages}/{language}.xml", $"{list.Name}.cs does not list \"{language}\"");
        }
    }

    /// <summary>Checks that a translation has the same placeholders and links as the English text. It may contain several versions, selected by a variable.</summary>
    void Translation(XElement text, List<string> english, string where)
    {
        foreach (var form in text.Descendants("if")) story.Ask((string)form.Attribute("condition"), NoAct, where);
        if (english == null) return;
        var own = Marks(string.Concat(text.Nodes()));
        if (text.Element("if") != null) (own, english) = ([.. own.Distinct()], [.. english.Distinct()]);
        string lost = Without(english, own), odd = Without(own, english);
        if (lost != "") story.Report(where, $"The translation lacks {lost} of the English text");
        if (odd != "") story.Report(where, $"The English text has no {odd}");

        static string Without(List<string> marks, List<string> others) => string.Join(", ", marks.Where((mark, i) => marks.Take(i + 1).Count(m => m == mark) > others.Count(m => m == mark)));
    }

    /// <summary>Returns all markup, except what only changes the look of the text.</summary>
    static List<string> Marks(string text) => [.. Mark().Matches(text).Select(match => match.Value.Replace(" ", "").Replace('\'', '"')).Where(mark => !mark.StartsWith("</"))];

    /// <summary>Returns the files of all scenes that the player can reach, and those that belong to no scene.</summary>
    public static IEnumerable<TextAsset> Played()
    {
        var scenes = Manifest.Load(Resources.Find<TextAsset>("Manifest")).acts.SelectMany(act => act.scenes).Select(scene => scene.sceneName).ToHashSet();
        return Resources.TextsIn("").Where(file => !file.path.StartsWith(Languages) && (!file.path.StartsWith("Scenes/") || scenes.Contains(file.path.Split('/')[1])));
    }

    /// <summary>Reports texts that cannot be translated, and suggests the next free identifier.</summary>
    void Unidentified(TextAsset file, HashSet<string> said)
    {
        bool talk = file.path.Contains("Conversations/");
        foreach (var element in file.Xml.DescendantsAndSelf())
        {
            if (talk && element.Name.LocalName is "line" or "option" || element.Name == "text" && element.Parent?.Name == "note") Ask("tid", element.Value);
            else if (talk && element.Name == "scene") Ask("endTextTid", (string)element.Attribute("endText"));
            else if (element.Name == "labels") Ask("tid", (string)element.Attribute("text"));

            void Ask(string attribute, string text)
            {
                if (text == null || !string.IsNullOrEmpty((string)element.Attribute(attribute)) || !Placeholder().Replace(text, "").Any(char.IsLetter)) return;
                string[] path = file.path.Split('/');
                string group = path[0] != "Scenes" ? path[^1] : talk ? $"{path[1]}/{path[^1]}" : $"{path[1]}/Places";
                story.Report(Line(file, element), $"\"{text.Trim()}\" can't be translated without {attribute}=\"{Free(group, said)}\"");
            }
        }
    }

    /// <summary>The same for the titles of scenes and the names of speakers.</summary>
    void Unnamed(TextAsset file, HashSet<string> said)
    {
        foreach (Match entry in Named().Matches(file.text))
            if (!entry.Value.Contains("\"tid\"")) story.Report(Line(file, entry.Groups[1].Value), $"\"{entry.Groups[1].Value}\" can't be translated without \"tid\": \"{Free(file.path, said)}\"");
    }

    /// <summary>Returns the next free identifier of a group, and reserves it.</summary>
    static string Free(string group, HashSet<string> said)
    {
        string free = $"{group}|{said.Where(tid => tid.StartsWith(group + "|")).Select(tid => int.Parse(tid[(group.Length + 1)..])).DefaultIfEmpty().Max() + 1}";
        said.Add(free);
        return free;
    }

    /// <summary>Returns the English texts of a file, with their identifiers.</summary>
    public static IEnumerable<(string tid, string us, TextAsset file)> Identified(TextAsset file)
    {
        foreach (Match match in Translated().Matches(file.text)) yield return (match.Groups[2].Value, match.Groups[1].Value, file);
        if (!file.path.EndsWith(".xml")) yield break;
        foreach (var name in file.Xml.Descendants().Attributes().Where(a => a.Name.LocalName.EndsWith("tid", StringComparison.OrdinalIgnoreCase) && Identifier().IsMatch(a.Value)))
        {
            // For example, "captionTid" belongs to "caption".
            var at = name.Parent;
            string own = name.Name.LocalName[..^3];
            string us = (own == "" ? null : (string)at.Attribute(own)) ?? (string)at.Attribute("text") ?? (string)at.Attribute("label") ?? (string)at.Attribute("us") ?? (string)at.Attribute("hint")
                // Most roads are named after the node that detects them.
                ?? (own == "roadName" ? ((string)at.Parent.Attribute("name"))?.Replace("Collider_", "").Replace('_', ' ') : null)
                ?? (at.Name == "copy" ? ((string)at.Attribute("road"))?.Replace('_', ' ') : null)
                ?? (at.Name == "LocText" && at.IsEmpty ? (string)at.Parent.Element("SdfText")?.Attribute("text") : null)
                ?? ((string)at.Attribute("words"))?.Replace("- ", "").Replace(" / ", "\n") ?? (at.Value.Trim() == "" ? "" : string.Concat((at.Element("us") ?? at).Nodes()).Trim());
            if (us != "") yield return (name.Value, us, file);
        }
    }

    [GeneratedRegex("""
        \{[^{}]*"(?:verboseSceneName|us)": "([^"]+)"[^{}]*\}
        """)]
    private static partial Regex Named();

    [GeneratedRegex("""
        "(?:us|verboseActName|verboseSceneName|multilineActName)": "([^"]*)",\s*"(?:tid|multilineTid)": "([^"]*)"
        """)]
    private static partial Regex Translated();

    [GeneratedRegex(@"\$?\{.*?\}|<.*?>")]
    private static partial Regex Placeholder();

    [GeneratedRegex(@"<(?!/?(i|b|if|else)\b)[^>]*>|\$\{.*?\}|\{\w*\}|\$\w+|\[!?\w+:[^\]]*\]")]
    private static partial Regex Mark();

    [GeneratedRegex(@"[\w./-]+\|(\d+|{)")]
    private static partial Regex Identifier();
}
