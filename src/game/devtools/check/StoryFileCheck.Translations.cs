using System.Text.RegularExpressions;
using System.Xml.Linq;
using static Clv.CodeNames;

namespace Clv;

// Checks the texts that players read, in all languages.
sealed partial class StoryFileCheck
{
    /// <summary>Checks that menus have texts, that all English texts have identifiers of their own, and that translations match them.</summary>
    void CheckTranslations()
    {
        var knownTids = GetTexts();
        // The game composes many identifiers of a table and a number, so any that begins with a known table is accepted.
        var tidPrefixes = knownTids.Where(text => text.Contains(".json|") || text.EndsWith('|')).Select(text => text[..(text.IndexOf('|') + 1)]).ToHashSet();
        foreach (var file in Resources.GetTexts("Menus").Except(MenuCheck.Files))
        {
            var messages = new MessageResource(file.Name, true).messages;
            if (messages.Count == 0) story.Report(file.Path, "This menu has no texts");
            knownTids.UnionWith(messages.Values.Select(message => message.tid));
        }
        foreach (var menu in MenuCheck.Files) RunCheck(menu, file => knownTids.UnionWith(MenuCheck.GetIdentifiers(file)));
        var english = new List<(string tid, string us, TextAsset file)>();
        foreach (var file in Resources.GetTexts("").Where(file => !file.Path.StartsWith(Languages)))
        {
            foreach (Match match in Identifier().Matches(file.Text)) (match.Value.EndsWith('{') ? tidPrefixes : knownTids).Add(match.Value.TrimEnd('{'));
            RunCheck(file, _ => english.AddRange(GetEnglishTexts(file)));
        }
        foreach (var file in GetGameFiles().Where(file => file.Path.EndsWith(".xml"))) RunCheck(file, _ => CheckTids(file, knownTids));
        foreach (string table in new[] { "Manifest", "SpeakerNames" }) RunCheck(table, file => CheckTableTids(file, knownTids));
        foreach (var shared in english.Select(text => text with { us = Placeholder().Replace(text.us, "") }).GroupBy(text => text.tid))
            if (shared.FirstOrDefault(text => text.us != shared.First().us) is { file: not null } other)
                story.Report(GetSource(other.file, shared.Key), $"\"{shared.Key}\" identifies several texts: {string.Join(", ", shared.Select(text => text.us).Distinct())}");
        var markupByTid = english.DistinctBy(text => text.tid).ToDictionary(text => text.tid, text => GetMarkup(text.us));
        foreach (var file in Resources.GetTexts(Languages))
            RunCheck(file, _ =>
            {
                foreach (var text in file.Xml.Elements("text"))
                    if ((string)text.Attribute("tid") is not { } tid) story.Report(GetSource(file, text), "This text needs a \"tid\"");
                    else if (!knownTids.Contains(tid) && !tidPrefixes.Any(tid.StartsWith)) story.Report(GetSource(file, text), $"There is no English text with the identifier \"{tid}\"{Spelling.Suggest(tid, knownTids)}");
                    else CheckTranslation(text, markupByTid.GetValueOrDefault(tid), GetSource(file, text));
            });
    }

    /// <summary>Reports languages that are missing in the code's lists. Each list has an order of its own and cannot be read from the files.</summary>
    void CheckLanguageLists()
    {
        foreach (var list in new[] { typeof(LanguageNames), typeof(LanguageSelect_Modern), typeof(UserID) })
        {
            var listedLanguages = All.Where(reference => reference.Caller == list).Select(reference => reference.Text).ToHashSet();
            foreach (string language in Resources.GetNames(typeof(LocLanguage)).Where(name => !listedLanguages.Contains(name)))
                story.Report($"{Languages}/{language}.xml", $"{list.Name}.cs does not list \"{language}\"");
        }
    }

    /// <summary>Checks that a translation has the same placeholders and links as the English text. It may contain several versions, selected by a variable.</summary>
    void CheckTranslation(XElement text, List<string> english, string source)
    {
        foreach (var form in text.Descendants("if")) story.AddCondition((string)form.Attribute("condition"), NoAct, source);
        if (english == null) return;
        var translated = GetMarkup(string.Concat(text.Nodes()));
        if (text.Element("if") != null) (translated, english) = ([.. translated.Distinct()], [.. english.Distinct()]);
        string missing = Subtract(english, translated), unexpected = Subtract(translated, english);
        if (missing != "") story.Report(source, $"The translation lacks {missing} of the English text");
        if (unexpected != "") story.Report(source, $"The English text has no {unexpected}");

        static string Subtract(List<string> marks, List<string> others) => string.Join(", ", marks.Where((mark, i) => marks.Take(i + 1).Count(m => m == mark) > others.Count(m => m == mark)));
    }

    /// <summary>Returns placeholders and opening tags, except those for bold, italics and versions.</summary>
    static List<string> GetMarkup(string text) => [.. Markup().Matches(text).Select(match => match.Value.Replace(" ", "").Replace('\'', '"')).Where(mark => !mark.StartsWith("</"))];

    /// <summary>Returns the files of all scenes in the manifest, and those that belong to no scene, without the languages.</summary>
    public static IEnumerable<TextAsset> GetGameFiles()
    {
        var scenes = Manifest.Load(Resources.Find<TextAsset>("Manifest")).acts.SelectMany(act => act.scenes).Select(scene => scene.sceneName).ToHashSet();
        return Resources.GetTexts("").Where(file => !file.Path.StartsWith(Languages) && (!file.Path.StartsWith("Scenes/") || scenes.Contains(file.Path.Split('/')[1])));
    }

    /// <summary>Reports texts that cannot be translated, and suggests the next free identifier.</summary>
    void CheckTids(TextAsset file, HashSet<string> usedTids)
    {
        bool isConversation = file.Path.Contains("Conversations/");
        foreach (var element in file.Xml.DescendantsAndSelf())
        {
            if (isConversation && element.Name.LocalName is "line" or "option" || element.Name == "text" && element.Parent?.Name == "note") RequireTid("tid", element.Value);
            else if (isConversation && element.Name == "scene") RequireTid("endTextTid", (string)element.Attribute("endText"));
            else if (element.Name == "labels") RequireTid("tid", (string)element.Attribute("text"));

            void RequireTid(string attribute, string text)
            {
                if (text == null || !string.IsNullOrEmpty((string)element.Attribute(attribute)) || !Placeholder().Replace(text, "").Any(char.IsLetter)) return;
                string[] path = file.Path.Split('/');
                string group = path[0] != "Scenes" ? path[^1] : isConversation ? $"{path[1]}/{path[^1]}" : $"{path[1]}/Places";
                story.Report(GetSource(file, element), $"\"{text.Trim()}\" can't be translated without {attribute}=\"{ReserveTid(group, usedTids)}\"");
            }
        }
    }

    /// <summary>Reports titles of scenes and names of speakers that cannot be translated, and suggests the next free identifier.</summary>
    void CheckTableTids(TextAsset file, HashSet<string> usedTids)
    {
        foreach (Match entry in NamedEntry().Matches(file.Text))
            if (!entry.Value.Contains("\"tid\"")) story.Report(GetSource(file, entry.Groups[1].Value), $"\"{entry.Groups[1].Value}\" can't be translated without \"tid\": \"{ReserveTid(file.Path, usedTids)}\"");
    }

    /// <summary>Returns the next free identifier of a group, and reserves it.</summary>
    static string ReserveTid(string group, HashSet<string> usedTids)
    {
        string tid = $"{group}|{usedTids.Where(tid => tid.StartsWith(group + "|")).Select(tid => int.Parse(tid[(group.Length + 1)..])).DefaultIfEmpty().Max() + 1}";
        usedTids.Add(tid);
        return tid;
    }

    /// <summary>Returns the English texts of a file, with their identifiers.</summary>
    public static IEnumerable<(string tid, string us, TextAsset file)> GetEnglishTexts(TextAsset file)
    {
        foreach (Match match in TranslatedText().Matches(file.Text)) yield return (match.Groups[2].Value, match.Groups[1].Value, file);
        if (!file.Path.EndsWith(".xml")) yield break;
        foreach (var name in file.Xml.Descendants().Attributes().Where(a => a.Name.LocalName.EndsWith("tid", StringComparison.OrdinalIgnoreCase) && Identifier().IsMatch(a.Value)))
        {
            // For example, "captionTid" belongs to "caption".
            var element = name.Parent;
            string textName = name.Name.LocalName[..^3];
            string us = (textName == "" ? null : (string)element.Attribute(textName)) ?? (string)element.Attribute("text") ?? (string)element.Attribute("label") ?? (string)element.Attribute("us") ?? (string)element.Attribute("hint")
                // A road without a name of its own is named after the node that detects it.
                ?? (textName == "roadName" ? ((string)element.Parent.Attribute("name"))?.Replace("Collider_", "").Replace('_', ' ') : null)
                ?? (element.Name == "copy" ? ((string)element.Attribute("road"))?.Replace('_', ' ') : null)
                ?? (element.Name == "LocText" && element.IsEmpty ? (string)element.Parent.Element("SdfText")?.Attribute("text") : null)
                ?? ((string)element.Attribute("words"))?.Replace("- ", "").Replace(" / ", "\n") ?? (element.Value.Trim() == "" ? "" : string.Concat((element.Element("us") ?? element).Nodes()).Trim());
            if (us != "") yield return (name.Value, us, file);
        }
    }

    [GeneratedRegex("""
        \{[^{}]*"(?:verboseSceneName|us)": "([^"]+)"[^{}]*\}
        """)]
    private static partial Regex NamedEntry();

    [GeneratedRegex("""
        "(?:us|verboseActName|verboseSceneName|multilineActName)": "([^"]*)",\s*"(?:tid|multilineTid)": "([^"]*)"
        """)]
    private static partial Regex TranslatedText();

    [GeneratedRegex(@"\$?\{.*?\}|<.*?>")]
    private static partial Regex Placeholder();

    [GeneratedRegex(@"<(?!/?(i|b|if|else)\b)[^>]*>|\$\{.*?\}|\{\w*\}|\$\w+|\[!?\w+:[^\]]*\]")]
    private static partial Regex Markup();

    [GeneratedRegex(@"[\w./-]+\|(\d+|{)")]
    private static partial Regex Identifier();
}
