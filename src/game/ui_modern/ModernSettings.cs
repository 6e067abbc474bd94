namespace Clv.UI.Modern;

public enum Handedness { Any, Left, Right }
public enum Layout { Auto, Regular, Compact }

/// <summary>Sizes and layout of the Modern style, derived from the player's settings, the display and the language.</summary>
public static class ModernSettings
{
    // ---- events

    public static Action scaleUpdated = () => { }, layoutUpdated = () => { }, handednessUpdated = () => { };

    public static void ClearScaleUpdated() => scaleUpdated = () => { };
    public static void ClearLayoutUpdated() => layoutUpdated = () => { };
    public static void ClearHandednessUpdated() => handednessUpdated = () => { };

    /// <summary>Usual stroke width of text, as a fraction of the screen's height.</summary>
    public static float viewportStrokeWidth = 1f / 720;
    public static FontAsset fontAsset => Fonts.Default;
    public const float scaleStep = 0.1f;
    /// <summary>Below this <see cref="layoutRatio"/>, only the compact layout is available.</summary>
    public const float compactRatioThreshold = 10;
    /// <summary>From this <see cref="layoutRatio"/> on, the display counts as spacious.</summary>
    public const float spaciousRatioThreshold = 12;
    /// <summary>Minimum diagonal of the display, in inches, at which the menu lets the player choose the layout.</summary>
    public const float minRegularLayoutThreshold = 10;
    public static Layout platformDefaultLayout = PlatformInfo.IsMobile ? Layout.Compact : Layout.Regular;
    public static bool compactMenuOppositeDialog = true, compactMenuLeftRequired, compactMenuRightRequired;
    public static float mainMenuButtonScale = 0.75f, mainMenuButtonInternalPadding = 0.18f;

    // ---- sizes

    public const float baseFontSize = 30, baseSymbolSize = 96;
    /// <summary>Font sizes for the scales -1, 0, 1, 2 and 3, before adjustments for display and language.</summary>
    public static readonly float[] unscaledFontSizes = [10, 20, 30, 50, 80];
    public static readonly float[] fontSizes = [.. unscaledFontSizes];

    /// <summary>Scale of text and margins by the diagonal of the display.</summary>
    static readonly (float inches, float scale)[] physicalScaleGradient = [(0, 1.75f), (6, 1.75f), (8, 1.5f), (10, 1.25f), (12, 1), (14, 1)];
    static float _physicalScale = 1, _locScale = 1, _symbolScale = 1, _mainScale = 1;
    const float _uiScale = 1, _dialogScale = 1, _subtitleScale = 1;
    static Layout _preferredLayout;
    static Handedness _handedness;

    public static float fontSize => ModernUtility.InterpolateFontSize(_mainScale, 1, fontSizes);
    public static float uiFontSize => ModernUtility.InterpolateFontSize(_mainScale, _uiScale, fontSizes);
    public static float dialogFontSize => ModernUtility.InterpolateFontSize(_mainScale, _dialogScale, fontSizes);
    public static float subtitleFontSize => ModernUtility.InterpolateFontSize(_mainScale, _subtitleScale, fontSizes);
    public static float symbolFontSize => baseSymbolSize / baseFontSize * symbolScale * uiFontSize;

    public static float scale => fontSize / baseFontSize;
    public static float uiScale => uiFontSize / baseFontSize;
    public static float dialogScale => dialogFontSize / baseFontSize;
    public static float subtitleScale => subtitleFontSize / baseFontSize;

    public static float physicalScale
    {
        get
        {
            ApplyPhysicalScale();
            return _physicalScale;
        }
    }

    /// <summary>1 for the smallest displays, 0 for the largest.</summary>
    public static float physicalScaleNormalized => Maths.Remap(physicalScale, physicalScaleGradient[0].scale, physicalScaleGradient[^1].scale, 1, 0);

    public static float locScale
    {
        get
        {
            ApplyLocScale();
            return _locScale;
        }
    }

    public static float symbolScale
    {
        get
        {
            ApplyLocScale();
            return _symbolScale;
        }
    }

    // ---- player settings

    /// <summary>Text scale from 0 to 2; 1 is the default.</summary>
    public static float mainScale { get => _mainScale; set => ApplyMainScale(value); }
    public static Layout preferredLayout { get => _preferredLayout; set => ApplyPreferredLayout(value); }
    public static Handedness handedness { get => _handedness; set => ApplyHandedness(value); }

    // ---- layout

    /// <summary>Diagonal of the display in inches, divided by the text scale.</summary>
    public static float layoutRatio => PhysicalDisplay.diagonal / MathF.Max(_mainScale, 0.1f);
    public static bool isSpaciousLayout => layoutRatio >= spaciousRatioThreshold;
    public static bool isCompactLayoutRequired => layoutRatio < compactRatioThreshold;
    public static bool isRegularLayoutAvailable => PhysicalDisplay.diagonal >= minRegularLayoutThreshold;
    public static Layout layout => isCompactLayoutRequired ? Layout.Compact : _preferredLayout != Layout.Auto ? _preferredLayout : platformDefaultLayout;
    public static bool useCompactLayout => layout == Layout.Compact;
    public static bool useRegularLayout => !useCompactLayout;

    /// <summary>Called when a scene starts. Calculates the font sizes for the current language and display, and removes the listeners of the previous scene.</summary>
    public static void Init()
    {
        ApplyPlatform();
        ApplyBaseScale();
        ClearScaleUpdated();
        ClearLayoutUpdated();
        ClearHandednessUpdated();
    }

    public static void ApplyPlatform() => compactMenuLeftRequired = true;

    public static void ApplyLocScale()
    {
        if (!LocManager.main.Exists()) return;
        _locScale = LocManager.main.activeLanguage.modernTextScale;
        _symbolScale = LocManager.main.activeLanguage.modernSymbolScale;
    }

    public static void ApplyPhysicalScale()
    {
        float inches = PhysicalDisplay.diagonal;
        float newScale = physicalScaleGradient[^1].scale;
        for (int i = 0; i < physicalScaleGradient.Length - 1; i++)
        {
            var (from, to) = (physicalScaleGradient[i], physicalScaleGradient[i + 1]);
            if (inches >= from.inches && inches < to.inches) newScale = Maths.Remap(inches, from.inches, to.inches, from.scale, to.scale);
        }
        _physicalScale = Maths.Quantize(newScale, scaleStep / 2);
    }

    public static void ApplyBaseScale()
    {
        ApplyLocScale();
        ApplyPhysicalScale();
        float factor = _physicalScale * _locScale;
        for (int i = 0; i < 3; i++) fontSizes[i] = unscaledFontSizes[i] * factor;
        // Large text grows less, and the largest not at all.
        fontSizes[3] = unscaledFontSizes[3] * (1 + (factor - 1) * 0.5f);
        fontSizes[4] = unscaledFontSizes[4];
    }

    public static void ApplyMainScale(float value)
    {
        value = float.IsFinite(value) ? Math.Clamp(value, 0, 2) : 1;
        if (Maths.Approximately(value, _mainScale)) return;
        var previousLayout = layout;
        _mainScale = value;
        scaleUpdated();
        if (layout != previousLayout) layoutUpdated();
    }

    public static void ApplyPreferredLayout(Layout value)
    {
        var previousLayout = layout;
        _preferredLayout = value;
        if (layout != previousLayout) layoutUpdated();
    }

    public static void ApplyHandedness(Handedness value)
    {
        if (value == _handedness) return;
        _handedness = value;
        handednessUpdated();
    }
}

public static class HandednessUtility
{
    public static Handedness FromString(string name) => name switch { "Left" => Handedness.Left, "Right" => Handedness.Right, _ => Handedness.Any };
}

public static class LayoutUtility
{
    public static Layout FromString(string name) => name switch { "Regular" => Layout.Regular, "Compact" => Layout.Compact, _ => Layout.Auto };
}
