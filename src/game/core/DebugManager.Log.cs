namespace Clv;

// Diagnostic messages. The settings decide which channels are written to the log.
public partial class DebugManager
{
    /// <summary>Named values in the debug overlay.</summary>
    public static Dictionary<string, string> props;

    /// <summary>Set by a command line option. Turns logging on even if it is off in the settings, for the channels that are chosen there.</summary>
    public static bool ForceLogging;

    public static bool LoggingEnabled() => ForceLogging || GameSettings.Exists && GameSettings.main.logging;
    public static bool LoggingEnabled(int m) => LoggingEnabled() && (m & GameSettings.main.loggingMask) != 0;
    public static bool LoggingEnabled(DebugMask m) => LoggingEnabled((int)m);

    public static void SetLoggingEnabled(bool toggle)
    {
        if (GameSettings.Exists) GameSettings.main.logging = toggle;
    }

    public static void ToggleLogging() => SetLoggingEnabled(!LoggingEnabled());
    public static int GetLoggingMask() => GameSettings.Exists ? GameSettings.main.loggingMask : -1;

    public static void SetLoggingMask(int mask)
    {
        if (GameSettings.Exists) GameSettings.main.loggingMask = mask;
    }

    public static void Log(object obj, DebugMask m = DebugMask.Generic, DebugType t = DebugType.Info)
    {
        if (!LoggingEnabled(m)) return;
        string line = $"[CLV/{Stage.SceneName}/{m}] {TimeUtils.Elapsed(-1, true)} {obj}";
        switch (t)
        {
            case DebugType.None or DebugType.Info: Engine.Log.Info(line); break;
            case DebugType.Warning: Engine.Log.Warning(line); break;
            case DebugType.Error: Engine.Log.Error(line); break;
        }
    }

    /// <summary>For messages that are expensive to build: the function is only called if the channel is enabled.</summary>
    public static void Log(Func<object> fn, DebugMask m = DebugMask.Generic, DebugType t = DebugType.Info)
    {
        if (LoggingEnabled(m)) Log(fn(), m, t);
    }

    public static void LogWarning(object obj, DebugMask m = DebugMask.Generic) => Log(obj, m, DebugType.Warning);
    public static void LogWarning(Func<object> fn, DebugMask m = DebugMask.Generic) => Log(fn, m, DebugType.Warning);
    public static void LogError(object obj, DebugMask m = DebugMask.Generic) => Log(obj, m, DebugType.Error);
    public static void LogError(Func<object> fn, DebugMask m = DebugMask.Generic) => Log(fn, m, DebugType.Error);

    /// <summary>Shows a value in the debug overlay while debug mode is on.</summary>
    public static void Set(string key, object val)
    {
        if (main.Exists() && Debug) DebugUtils.Set(key, val);
    }
}
