namespace Clv;

/// <summary>Menus in front of a scene that stays visible.</summary>
static class FrontendMenus
{
    /// <summary>Removes the window's panel and places the window relative to the centre of the screen, in halves of the available space.</summary>
    public static void PlaceOverScene(this MenuWindow window, float right, float up)
    {
        window.useBackgroundFill = false;
        window.layout.normalizedOffset = new Vector2(right, up);
        var panel = window.Get<WindowPanel>();
        panel.useGlow = false;
        panel.material.Set("_Body", 0);
    }
}
