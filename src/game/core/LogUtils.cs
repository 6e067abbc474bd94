using System.Globalization;

namespace Clv;

/// <summary>Writes lines to the log that belong to no channel.</summary>
public static class LogUtils
{
    static string AddTimestamp(object message) => $"{Clock.Time.ToString(CultureInfo.InvariantCulture)} -- {message ?? "null"}";

    public static void WithTime(object message) => Log.Info(AddTimestamp(message));
    public static void WithTimeError(object message) => Log.Error(AddTimestamp(message));
    /// <summary>The first item is the format string, the others are its arguments.</summary>
    public static void Format(params object[] items) => WithTime(string.Format(CultureInfo.InvariantCulture, items[0].ToString(), items[1..]));
    public static void List(params object[] items) => Log.Info(DebugUtils.ToList(items));
}
