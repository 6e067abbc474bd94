namespace Clv;

/// <summary>An English text, and the identifier of its translations.</summary>
public record struct StringToLocalize(string us, string tid);

/// <summary>A text in one language.</summary>
public readonly record struct LocalizedString(string tid, string language, string value)
{
    /// <summary>Reads pairs of identifier and text, each terminated by U+0000.</summary>
    public static LocalizedString[] LoadText(string text, string language)
    {
        var texts = new List<LocalizedString>();
        int position = 0;
        while (position < text.Length - 1) texts.Add(new LocalizedString(ReadNext(), language, ReadNext()));
        return [.. texts];

        string ReadNext()
        {
            int end = text.IndexOf('\0', position);
            if (end < 0) throw new FormatException($"The texts of the language \"{language}\" are incomplete after \"{text[Math.Max(0, position - 20)..position].Replace('\0', ' ')}\"");
            string nextText = text[position..end];
            position = end + 1;
            return nextText;
        }
    }
}

/// <summary>A named list of choices in a menu.</summary>
public record struct LocMenuEnum(string name, StringToLocalize[] values)
{
    internal class LocMenuEnumTidsJson
    {
        public LocMenuEnum[] values = [];
    }

    public static LocMenuEnum[] LoadJson(TextAsset file) => Json.Read<LocMenuEnumTidsJson>(file).values;
}

/// <summary>The name of a speaker, in capitals.</summary>
public record struct LocSpeakerName(string us, string tid)
{
    internal class LocSpeakerNamesJson
    {
        public LocSpeakerName[] values = [];
    }

    public static Dictionary<string, string> LoadJson(TextAsset file)
    {
        var names = new Dictionary<string, string>();
        foreach (var name in Json.Read<LocSpeakerNamesJson>(file).values) names[name.us] = name.tid;
        return names;
    }
}

/// <summary>The values of a variable that have a translation.</summary>
public record struct LocVariableText(string variableName, StringToLocalize[] values)
{
    internal class LocVariableTextTidsJson
    {
        public LocVariableText[] values = [];
    }

    public static LocVariableText[] LoadJson(TextAsset file) => Json.Read<LocVariableTextTidsJson>(file).values;
}

/// <summary>The position of a text in the translators' spreadsheets.</summary>
public record struct TidLocation(string tid, string spreadsheet, int row);

public class TidToSpreadsheetMap
{
    public List<TidLocation> map = [];
    public TidLocation? ForTid(string tid) => map.Where(location => location.tid == tid).Cast<TidLocation?>().FirstOrDefault();
}

/// <summary>Stores which text a node shows, for developers.</summary>
public class DebugLocData : Behaviour
{
    public StringToLocalize locString;
}
