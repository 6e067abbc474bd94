using System.Text.Json;

namespace Clv;

/// <summary>Records in our data, by the names of their fields. What a text leaves out keeps its default.</summary>
public static class Json
{
    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    /// <summary>Comments are allowed.</summary>
    public static T Read<T>(string json) => JsonSerializer.Deserialize<T>(TextUtils.StripJsonComments(json), options);
}
