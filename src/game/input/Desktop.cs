namespace Clv;

/// <summary>The window's size and mode.</summary>
public static class Desktop
{
    public static void SetResolution(int width, int height, bool fullscreen, int refresh, Action ready, Action fail) { }
    public static IEnumerator<Wait> SetResolutionCoroutine(int width, int height, bool fullscreen, int refresh, Action ready, Action fail) { yield break; }
    public static void GetCursorPosition(out int x, out int y) => x = y = 0;
    public static void SetCursorPosition(int x, int y) { }
}
