using Clv.UI.Modern;

namespace Clv;

/// <summary>How the menus before the story look.</summary>
static class FrontMenus
{
    /// <summary>Letters in the sky: one still sees the road, and the light that comes round.</summary>
    public static void StandInSky(this MenuWindow window)
    {
        window.useBackgroundFill = false;
        window.layout.normalizedOffset = new Vector2(0, 0.6f);
        var panel = window.Get<WindowPanel>();
        panel.useGlow = false;
        panel.material.Set("_Body", 0);
    }
}
