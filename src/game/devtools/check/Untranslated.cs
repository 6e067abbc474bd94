namespace Clv;

/// <summary>Texts that a language cannot say yet: they are shown in English.</summary>
public static class Untranslated
{
    public static IEnumerable<string> In(LocLanguage language)
    {
        var known = LocalizedString.LoadText(language.strings.text, language.name).Select(text => text.tid).ToHashSet();
        return StoryFileCheck.Played().SelectMany(StoryFileCheck.Identified).Where(text => known.Add(text.tid))
            .Select(text => $"{StoryFileCheck.Line(text.file, text.tid)}: {text.tid}: {string.Join(' ', text.us.Split((char[])null, StringSplitOptions.RemoveEmptyEntries))}");
    }
}
