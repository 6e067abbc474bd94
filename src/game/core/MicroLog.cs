namespace Clv;

/// <summary>Keeps the last five lines that its mode allows. The mode is remembered between runs.</summary>
public class MicroLog
{
    /// <summary>"ErrorsWithStackTrace" keeps lines of all kinds, not only errors.</summary>
    public enum LogMode { Off, On, ErrorsOnly, ErrorsWithStackTrace }

    const string PreferenceKey = "microLogMode";
    const int MaxLines = 5;

    public static readonly Queue<string> q = [];
    /// <summary>All lines together.</summary>
    public static string microLogFormatted = "";
    public LogMode mode = (LogMode)Maths.Mod(Preferences.GetInt(PreferenceKey), 4);

    public void Log(string logString, string stackTrace, LogKind type)
    {
        if (mode == LogMode.Off) return;
        if (mode != LogMode.ErrorsOnly || type == LogKind.Error) q.Enqueue(mode == LogMode.ErrorsWithStackTrace ? logString + "\n" + stackTrace : logString);
        while (q.Count > MaxLines) q.Dequeue();
        microLogFormatted = string.Join("\n", q);
    }

    public void NextMode()
    {
        mode = (LogMode)(((int)mode + 1) % 4);
        Preferences.SetInt(PreferenceKey, (int)mode);
    }
}
