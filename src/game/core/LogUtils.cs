using System.Globalization;

namespace Clv;

/// <summary>Lines for the log that no setting holds back.</summary>
public static class LogUtils
{
    static string Stamped(object message) => $"{Clock.Time.ToString(CultureInfo.InvariantCulture)} -- {message ?? "null"}";

    public static void WithTime(object message) => Log.Info(Stamped(message));
    public static void WithTimeError(object message) => Log.Error(Stamped(message));
    /// <summary>The first item is the form, the others fill it.</summary>
    public static void Format(params object[] items) => WithTime(string.Format(CultureInfo.InvariantCulture, items[0].ToString(), items[1..]));
    public static void List(params object[] items) => Log.Info(DebugUtils.ToList(items));
}
