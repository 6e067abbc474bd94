using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Clv;

/// <summary>Lists English texts that a language does not translate yet. The game shows them in English.</summary>
public static partial class UntranslatedTexts
{
    public static IEnumerable<string> In(LocLanguage language)
    {
        var known = LocalizedString.LoadText(language.strings.text, language.name).Select(text => text.tid).Concat(Elsewhere()).ToHashSet();
        // Templates are translated where they are used.
        return English().Where(text => !text.tid.Contains('{') && known.Add(text.tid)).Select(text => $"{(text.file.text == "" ? text.file.path : StoryFileCheck.Line(text.file, text.tid))}: {text.tid}: {string.Join(' ', text.us.Split((char[])null, StringSplitOptions.RemoveEmptyEntries))}");
    }

    /// <summary>Shared tables also contain entries that only developer scenes use: speakers, and texts of templates.</summary>
    static IEnumerable<string> Elsewhere()
    {
        var played = StoryFileCheck.Played().Select(file => file.path).ToHashSet();
        var talks = Resources.TextsIn("").Where(file => file.path.Contains("Conversations/")).ToLookup(file => played.Contains(file.path));
        var speakers = talks[false].SelectMany(Speakers).Except(talks[true].SelectMany(Speakers)).ToHashSet();
        var templates = TemplateBake.LoadJson(Resources.Find<TextAsset>("ScrambleTemplates"));
        return StoryFileCheck.Identified(Resources.Find<TextAsset>("SpeakerNames")).Where(name => speakers.Contains(name.us)).Select(name => name.tid)
            .Concat(templates.Where(own => talks[false].Any(file => own.Key.StartsWith(file.name + ".xml|"))).SelectMany(own => own.Value).Select(text => text.tid));

        static IEnumerable<string> Speakers(TextAsset talk) => talk.Xml.Descendants().Attributes("speaker").Select(speaker => speaker.Value.ToUpperInvariant());
    }

    public static IEnumerable<(string tid, string us, TextAsset file)> English()
    {
        foreach (var text in StoryFileCheck.Played().SelectMany(StoryFileCheck.Identified)) yield return text;
        foreach (var menu in Resources.TextsIn("Menus").Except(MenuCheck.Files))
            foreach (var message in new MessageResource(menu.name, true).messages.Values) yield return (message.tid, message.us, menu);
        foreach (var file in MenuCheck.Files)
            foreach (var menu in MenuGroupData.Load(file).menus)
                foreach (var (tid, us) in menu.widgets.Select(row => (row.tid, row.text)).Append((menu.title_tid, menu.title)))
                    if (!string.IsNullOrEmpty(tid)) yield return (tid, us, file);
        // In code, the identifier directly follows its text.
        foreach (var (text, next) in CodeNames.All.Zip(CodeNames.All.Skip(1)))
            if (text.Text != null && next.Text != null && text.By == next.By && Identifier().IsMatch(next.Text)) yield return (next.Text, text.Text, new TextAsset(text.By.Name, "", text.By.Name + ".cs"));
    }

    [GeneratedRegex(@"^[\w./]+\|\d+$")]
    private static partial Regex Identifier();
}
