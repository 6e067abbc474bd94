namespace Clv;

/// <summary>Shows menus without a panel behind them, so that the scene stays visible.</summary>
static class FrontendMenus
{
    /// <summary>Places a window relative to the centre of the screen, in half screen sizes.</summary>
    public static void PlaceOverScene(this MenuWindow window, float right, float up)
    {
        window.useBackgroundFill = false;
        window.layout.normalizedOffset = new Vector2(right, up);
        var panel = window.Get<WindowPanel>();
        panel.useGlow = false;
        panel.material.Set("_Body", 0);
    }
}
