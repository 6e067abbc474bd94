/*
 * Lists the English texts that a language has no entry for, leaving out those that only developer
 * scenes need. FindIn joins the language's own identifiers with those from GetDeveloperTids, then
 * reports each text from GetEnglishTexts whose identifier is not among them.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Clv;

/// <summary>Lists English texts that a language does not translate yet. The game shows them in English.</summary>
public static partial class UntranslatedTexts
{
    public static IEnumerable<string> FindIn(LocLanguage language)
    {
        // Add both tests and extends this set, so an identifier used in several places is reported
        // only at the first. The set is built before the lazy query that changes it.
        var knownTids = LocalizedString.LoadText(language.strings.Text, language.name).Select(text => text.tid).Concat(GetDeveloperTids()).ToHashSet();
        // Templates are translated where they are used.
        return GetEnglishTexts().Where(text => !text.tid.Contains('{') && knownTids.Add(text.tid)).Select(text => $"{(text.file.Text == "" ? text.file.Path : StoryFileCheck.GetSource(text.file, text.tid))}: {text.tid}: {string.Join(' ', text.us.Split((char[])null, StringSplitOptions.RemoveEmptyEntries))}");
    }

    /// <summary>Shared tables also contain entries that only developer scenes use: speakers, and texts of templates.</summary>
    static IEnumerable<string> GetDeveloperTids()
    {
        // Splits all conversations by whether the game uses their file: key true holds those in
        // GetGameFiles, key false the rest. A key without files gives an empty sequence.
        var gamePaths = StoryFileCheck.GetGameFiles().Select(file => file.Path).ToHashSet();
        var conversations = Resources.GetTexts("").Where(file => file.Path.Contains("Conversations/")).ToLookup(file => gamePaths.Contains(file.Path));
        // A speaker who also appears in a game conversation is removed here, and so still needs a
        // translation.
        var speakers = conversations[false].SelectMany(GetSpeakers).Except(conversations[true].SelectMany(GetSpeakers)).ToHashSet();
        var templates = TemplateBake.LoadJson(Resources.Find<TextAsset>("ScrambleTemplates"));
        // Template keys have the form "Name.xml|group". Including ".xml|" in the prefix keeps a
        // file "Inn" from claiming the templates of "Inn2".
        return StoryFileCheck.GetEnglishTexts(Resources.Find<TextAsset>("SpeakerNames")).Where(name => speakers.Contains(name.us)).Select(name => name.tid)
            .Concat(templates.Where(template => conversations[false].Any(file => template.Key.StartsWith(file.Name + ".xml|"))).SelectMany(template => template.Value).Select(text => text.tid));

        // Upper case is needed because the result is compared exactly with the English names in
        // SpeakerNames.
        static IEnumerable<string> GetSpeakers(TextAsset conversation) => conversation.Xml.Descendants().Attributes("speaker").Select(speaker => speaker.Value.ToUpperInvariant());
    }

    /// <summary>
    /// Texts from code get an asset with empty text, which makes FindIn print its path without
    /// searching for a line. The order of the sources decides which place is reported for a shared
    /// identifier.
    /// </summary>
    public static IEnumerable<(string tid, string us, TextAsset file)> GetEnglishTexts()
    {
        foreach (var text in StoryFileCheck.GetGameFiles().SelectMany(StoryFileCheck.GetEnglishTexts)) yield return text;
        foreach (var menu in Resources.GetTexts("Menus").Except(MenuCheck.Files))
            foreach (var message in new MessageResource(menu.Name, true).messages.Values) yield return (message.tid, message.us, menu);
        foreach (var file in MenuCheck.Files)
            foreach (var menu in MenuGroupData.Load(file).menus)
                foreach (var (tid, us) in menu.widgets.Select(row => (row.tid, row.text)).Append((menu.title_tid, menu.title)))
                    if (!string.IsNullOrEmpty(tid)) yield return (tid, us, file);
        // In code, the identifier directly follows its text.
        foreach (var (text, next) in CodeNames.All.Zip(CodeNames.All.Skip(1)))
            if (text.Text != null && next.Text != null && text.Caller == next.Caller && Identifier().IsMatch(next.Text)) yield return (next.Text, text.Text, new TextAsset(text.Caller.Name, "", text.Caller.Name + ".cs"));
    }

    /// <summary>
    /// Matches "menus/main|12" but not "Start game", which tells an identifier from an ordinary
    /// text beside it.
    /// </summary>
    [GeneratedRegex(@"^[\w./]+\|\d+$")]
    private static partial Regex Identifier();
}
