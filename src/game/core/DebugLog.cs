/*
 * Keeps recent log messages in one shared list. Init subscribes to Log.Written once, and each
 * message then goes through MessageReceived, which drops the kinds that are switched off and
 * shortens long texts. Readers take copies through messages or output, and each access to the list
 * holds its lock.
 */
namespace Clv;

/// <summary>The latest lines of the log, for the debug overlay.</summary>
public static class DebugLog
{
    const int limit = 50, maxOutputLength = 10000;

    /// <summary>Which kinds of lines are collected from now on.</summary>
    public static bool info = true, warnings = true, errors = true;
    static readonly List<string> collected = [];
    static bool installed;

    public static void Init()
    {
        if (installed) return;
        installed = true;
        Log.Written += (kind, text) =>
        {
            // The first line is the message and the rest counts as its stack trace, still starting
            // with the line break that FilterStackTrace trims.
            int end = text.IndexOf('\n');
            MessageReceived(end < 0 ? text : text[..end], end < 0 ? "" : text[end..], kind);
        };
    }

    /// <summary>May be called from any thread.</summary>
    public static void MessageReceived(string logString, string stackTrace, LogKind type)
    {
        if (!(type switch { LogKind.Error => errors, LogKind.Warning => warnings, _ => info })) return;
        string message = stackTrace.Length > 0 ? logString + "\n\t" + FilterStackTrace(stackTrace) : logString;
        lock (collected)
        {
            collected.Add(message.Length > maxOutputLength ? message[..maxOutputLength] : message);
            // Each call adds one entry, so removing one is enough to stay within the limit.
            if (collected.Count > limit) collected.RemoveAt(0);
        }
    }

    /// <summary>The oldest line comes first.</summary>
    public static string[] messages
    {
        get
        {
            lock (collected) return [.. collected];
        }
    }

    public static string output
    {
        get
        {
            string allMessages = string.Join("\n", messages);
            // Cuts from the front to keep the newest text, so the first line may be incomplete.
            return allMessages.Length > maxOutputLength ? allMessages[^maxOutputLength..] : allMessages;
        }
    }

    public static void Clear()
    {
        lock (collected) collected.Clear();
    }

    public static string FilterStackTrace(string stackTrace) => stackTrace.Trim().Replace("\n", "\n\t");
}
