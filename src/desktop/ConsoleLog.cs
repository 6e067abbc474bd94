namespace Engine.Desktop;

/// <summary>Tells in the terminal what went wrong, each thing once: a fault may come back sixty times a second.</summary>
public static class ConsoleLog
{
    /// <param name="talkative">Asked at each note, as players switch it on and off in the menu.</param>
    public static void Start(Func<bool> talkative = null)
    {
        var told = new HashSet<string>();
        Log.Written += (kind, text) =>
        {
            if (kind == LogKind.Info)
            {
                if (talkative?.Invoke() == true) Console.Error.WriteLine(text);
            }
            else if (IsNew(text)) Console.Error.WriteLine($"{kind}: {text}");
        };

        // Files and sounds are also read beside the game.
        bool IsNew(string text)
        {
            lock (told) return told.Add(text);
        }
    }
}
