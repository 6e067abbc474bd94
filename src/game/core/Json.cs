using System.Text.Json;

namespace Clv;

/// <summary>Records in our data, by the names of their fields. What a text leaves out keeps its default.</summary>
public static class Json
{
    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    /// <summary>Comments are allowed. What breaks the file is told with its path and line.</summary>
    public static T Read<T>(TextAsset file)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(TextUtils.StripJsonComments(file.text), options);
        }
        catch (JsonException failure)
        {
            throw new FormatException($"{file.path}:{failure.LineNumber + 1}: {failure.Message}");
        }
    }
}
