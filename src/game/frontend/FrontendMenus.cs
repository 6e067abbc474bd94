namespace Clv;

/// <summary>The menus before the story are letters in the picture: one still sees the road, and the light that comes round.</summary>
static class FrontendMenus
{
    /// <summary>So far from the middle, in halves of the screen.</summary>
    public static void PlaceOverScene(this MenuWindow window, float right, float up)
    {
        window.useBackgroundFill = false;
        window.layout.normalizedOffset = new Vector2(right, up);
        var panel = window.Get<WindowPanel>();
        panel.useGlow = false;
        panel.material.Set("_Body", 0);
    }
}
