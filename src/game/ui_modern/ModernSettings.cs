namespace Clv.UI.Modern;

public enum Handedness { Any, Left, Right }
public enum Layout { Auto, Regular, Compact }

/// <summary>Every size and arrangement of the Modern style, from the player's wishes, the display and the language.</summary>
public static class ModernSettings
{
    public static Action scaleUpdated = () => { }, layoutUpdated = () => { }, handednessUpdated = () => { };
    /// <summary>Share of the view's height that every stroke of text aims for.</summary>
    public static float viewportStrokeWidth = 1f / 720;
    public static FontAsset fontAsset => Fonts.Default;
    public static float compactRatioThreshold = 10, spaciousRatioThreshold = 12, minRegularLayoutThreshold = 10;
    public static Layout platformDefaultLayout = Layout.Regular;
    public static bool compactMenuOppositeDialog = true, compactMenuLeftRequired, compactMenuRightRequired;
    public const float baseFontSize = 30, baseSymbolSize = 96;
    public static float mainMenuButtonScale = 0.75f, mainMenuButtonInternalPadding = 0.18f;

    public static float mainScale { get; set; } = 1;
    public static Handedness handedness { get; set; }
    public static Layout preferredLayout { get; set; }

    public static float fontSize => baseFontSize;
    public static float uiFontSize => baseFontSize;
    public static float dialogFontSize => baseFontSize;
    public static float subtitleFontSize => baseFontSize;
    public static float symbolFontSize => baseSymbolSize;
    public static float scale => fontSize / baseFontSize;
    public static float uiScale => uiFontSize / baseFontSize;
    public static float dialogScale => dialogFontSize / baseFontSize;
    public static float subtitleScale => subtitleFontSize / baseFontSize;
    public static float physicalScale => 1;
    /// <summary>1 for the smallest displays, 0 for the largest.</summary>
    public static float physicalScaleNormalized => 0;
    public static float locScale => 1;
    public static float symbolScale => 1;

    public static float layoutRatio => 23;
    public static bool isSmallDisplay => false;
    public static bool isSpaciousLayout => true;
    public static bool isCompactLayoutRequired => false;
    public static bool isRegularLayoutAvailable => true;
    public static Layout layout => Layout.Regular;
    public static bool useCompactLayout => layout == Layout.Compact;
    public static bool useRegularLayout => !useCompactLayout;

    public static void Init() { }
    public static void ApplyBaseScale() { }
    public static void ApplyLocScale() { }
    public static void ApplyPhysicalScale() { }
}

public static class HandednessUtility
{
    public static Handedness FromString(string name) => name switch { "Left" => Handedness.Left, "Right" => Handedness.Right, _ => Handedness.Any };
}

public static class LayoutUtility
{
    public static Layout FromString(string name) => name switch { "Regular" => Layout.Regular, "Compact" => Layout.Compact, _ => Layout.Auto };
}
