namespace Clv;

/// <summary>Changes the window's size and mode, then notifies the game.</summary>
public static class Desktop
{
    /// <summary>Maximum time to wait for the requested size, in seconds.</summary>
    const float Timeout = 5;

    public static bool IsChanging { get; private set; }

    public static void SetResolution(int width, int height, bool fullscreen, int refresh, Action ready, Action fail)
    {
        if (GameStateManager.main.Exists())
            GameStateManager.main.StartCoroutine(SetResolutionCoroutine(width, height, fullscreen, refresh, ready, fail));
    }

    public static IEnumerator<Wait> SetResolutionCoroutine(int width, int height, bool fullscreen, int refresh, Action ready, Action fail)
    {
        IsChanging = true;
        try
        {
            Devices.Display.Request(width, height, fullscreen);
            yield return new WaitUntilResolutionChanged(width, height, Timeout, fail);
        }
        finally
        {
            IsChanging = false;
        }
        ready?.Invoke();
        EventManager.TriggerEvent("resolution-changed");
    }

    // Not supported. Cursor provides the pointer's position.
    public static void GetCursorPosition(out int x, out int y) => x = y = 0;
    public static void SetCursorPosition(int x, int y) { }
}
