namespace Engine.Desktop;

/// <summary>Writes the log to the terminal. Each warning and error appears only once, because a fault may recur in every frame.</summary>
public static class ConsoleLog
{
    /// <param name="isVerbose">Whether to write information messages, too. Called for each of them, because players can change the setting in the menu.</param>
    public static void Start(Func<bool> isVerbose = null)
    {
        var writtenTexts = new HashSet<string>();
        Log.Written += (kind, text) =>
        {
            if (kind == LogKind.Info)
            {
                if (isVerbose?.Invoke() == true) Console.Error.WriteLine(text);
            }
            else if (IsNew(text)) Console.Error.WriteLine($"{kind}: {text}");
        };

        // The thread that preloads the first scenes also writes to the log.
        bool IsNew(string text)
        {
            lock (writtenTexts) return writtenTexts.Add(text);
        }
    }
}
