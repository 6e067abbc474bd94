using System.Text.Json;
using System.Text.Json.Serialization;

namespace Clv;

/// <summary>Records in our data, by the names of their fields. What a text leaves out keeps its default.</summary>
public static class Json
{
    /// <summary>Comments are allowed. What breaks the file is told with its path and line. The record must be known below.</summary>
    public static T Read<T>(TextAsset file)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(TextUtils.StripJsonComments(file.text), JsonRecords.Default.Options);
        }
        catch (JsonException failure)
        {
            throw new FormatException($"{file.path}:{failure.LineNumber + 1}: {failure.Message}");
        }
    }
}

/// <summary>Their fields are listed while the game is compiled: to look for them would take a tenth of its start.</summary>
[JsonSourceGenerationOptions(IncludeFields = true, WriteIndented = true, GenerationMode = JsonSourceGenerationMode.Metadata)]
[JsonSerializable(typeof(Manifest))]
[JsonSerializable(typeof(TextRules))]
[JsonSerializable(typeof(MenuGroupData))]
[JsonSerializable(typeof(Wrongle))]
[JsonSerializable(typeof(Quindle.Event.QuindleEvent))]
[JsonSerializable(typeof(QuindleSdk.QuindleSdkState))]
[JsonSerializable(typeof(TidToSpreadsheetMap))]
[JsonSerializable(typeof(LocMenuEnum.LocMenuEnumTidsJson))]
[JsonSerializable(typeof(LocSpeakerName.LocSpeakerNamesJson))]
[JsonSerializable(typeof(LocVariableText.LocVariableTextTidsJson))]
[JsonSerializable(typeof(TemplateBake.TemplateBakeListJson))]
partial class JsonRecords : JsonSerializerContext;
