using System.Text.Json;
using System.Text.Json.Serialization;

namespace Clv;

/// <summary>Reads records from JSON, by the names of their fields. Missing fields keep their defaults.</summary>
public static class Json
{
    /// <summary>Allows comments. Errors are reported with path and line. The type must be listed in <see cref="JsonRecords"/>.</summary>
    public static T Read<T>(TextAsset file)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(TextUtils.StripJsonComments(file.Text), JsonRecords.Default.Options);
        }
        catch (JsonException failure)
        {
            throw new FormatException($"{file.Path}:{failure.LineNumber + 1}: {failure.Message}");
        }
    }
}

/// <summary>Has the fields listed at compile time: finding them by reflection would take a tenth of the game's start.</summary>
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
