namespace Engine;

public enum LogKind { Info, Warning, Error }

/// <summary>The log. Listeners of <see cref="Written"/> print or collect it. Without any, it goes to the terminal.</summary>
public static class Log
{
    public static event Action<LogKind, string> Written;

    public static void Info(string text) => Write(LogKind.Info, text);
    public static void Warning(string text) => Write(LogKind.Warning, text);
    public static void Error(string text) => Write(LogKind.Error, text);
    public static void Failure(Exception failure, object source) => Write(LogKind.Error, $"{source}: {failure}");

    static void Write(LogKind kind, string text)
    {
        if (Written != null) Written(kind, text);
        else Console.Error.WriteLine(kind == LogKind.Info ? text : $"{kind}: {text}");
    }
}
