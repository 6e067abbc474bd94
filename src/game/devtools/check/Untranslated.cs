/*
 * Gathers English texts with their identifiers from content files, menus and code, and lists those
 * without an entry in a given language. In collects the identifiers that the language has, then
 * filters and formats what English yields. Both are lazy, so the work happens while the caller
 * enumerates.
 */
using System.Text.RegularExpressions;

namespace Clv;

/// <summary>What players read in English, and what a language cannot say yet: that is shown in English.</summary>
public static partial class Untranslated
{
    public static IEnumerable<string> In(LocLanguage language)
    {
        // Also serves to remove duplicates: Add returns false for an identifier that is translated
        // or already listed, so each appears once.
        var known = LocalizedString.LoadText(language.strings.text, language.name).Select(text => text.tid).ToHashSet();
        // Templates are filled where they are used.
        return English().Where(text => !text.tid.Contains('{') && known.Add(text.tid)).Select(text => $"{(text.file.text == "" ? text.file.path : StoryFileCheck.Line(text.file, text.tid))}: {text.tid}: {string.Join(' ', text.us.Split((char[])null, StringSplitOptions.RemoveEmptyEntries))}");
    }

    public static IEnumerable<(string tid, string us, TextAsset file)> English()
    {
        foreach (var text in StoryFileCheck.Played().SelectMany(StoryFileCheck.Identified)) yield return text;
        foreach (var menu in Resources.TextsIn("Menus").Except(MenuCheck.Files))
            foreach (var message in new MessageResource(menu.name, true).messages.Values) yield return (message.tid, message.us, menu);
        // A menu's title is appended to its widgets, so both pass the same test, which drops rows
        // without an identifier.
        foreach (var file in MenuCheck.Files)
            foreach (var menu in MenuGroupData.Load(file).menus)
                foreach (var (tid, us) in menu.widgets.Select(row => (row.tid, row.text)).Append((menu.title_tid, menu.title)))
                    if (!string.IsNullOrEmpty(tid)) yield return (tid, us, file);
        // In the code the identifier stands right behind its text.
        foreach (var (text, next) in CodeNames.All.Zip(CodeNames.All.Skip(1)))
            if (text.Text != null && next.Text != null && text.By == next.By && Identifier().IsMatch(next.Text)) yield return (next.Text, text.Text, new TextAsset(text.By.Name, "", text.By.Name + ".cs"));
    }

    /// <summary>
    /// Accepts a path, a bar and digits, such as "menus/main|12", but no text with spaces.
    /// </summary>
    [GeneratedRegex(@"^[\w./]+\|\d+$")]
    private static partial Regex Identifier();
}
