namespace Clv.UI;

/// <summary>Tracks which layers of the interface are shown. Each layer has a count, so that several windows can keep it present.</summary>
public static class Layer
{
    public const int Tabs = 1, Overlay = 2, Widgets = 4, Ziruvodo = 8, Dialog = 16, Subtitles = 32, Windows = 64, MainMenu = 128, Popups = 256, Default = 512;

    public const int IntraScene = Tabs | Overlay | Widgets;
    public const int InterScene = Ziruvodo | Dialog | Subtitles | Windows;
    public const int GameUI = IntraScene | InterScene;
    public const int SystemUI = MainMenu | Popups;

    public static int mask;
    public static readonly int[] layers = [Tabs, Overlay, Widgets, Ziruvodo, Dialog, Subtitles, Windows, MainMenu, Popups, Default];
    public static readonly int[] counts = new int[layers.Length];
    /// <summary>Called at the next change only.</summary>
    public static Action onChangeOnce = () => { };
    public static Action onChangePersistent = () => { };

    /// <summary>Whether any of the given layers is present.</summary>
    public static bool IsPresent(int m) => (mask & m) != 0;

    public static void Enable(int m) => Change(m, mask | m, static _ => 1);
    public static void Disable(int m) => Change(m, mask & ~(m & AllLayers), static _ => 0);
    public static void Increment(int m) => Change(m, mask | m, static count => count + 1);

    public static void Decrement(int m)
    {
        int remainingMask = mask;
        for (int i = 0; i < layers.Length; i++)
            if ((m & layers[i]) != 0 && counts[i] == 1) remainingMask &= ~layers[i];
        Change(m, remainingMask, static count => count - 1);
    }

    /// <summary>Called when a scene starts. Also removes the listeners of the previous scene.</summary>
    public static void Reset()
    {
        mask = 0;
        Array.Clear(counts);
        onChangeOnce = onChangePersistent = () => { };
    }

    const int AllLayers = GameUI | SystemUI | Default;

    static void Change(int m, int newMask, Func<int, int> updateCount)
    {
        for (int i = 0; i < layers.Length; i++)
            if ((m & layers[i]) != 0) counts[i] = updateCount(counts[i]);
        if (newMask == mask) return;
        mask = newMask;
        onChangePersistent();
        var once = onChangeOnce;
        onChangeOnce = () => { };
        once();
    }
}
