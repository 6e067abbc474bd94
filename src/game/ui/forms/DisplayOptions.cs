namespace Clv.UI;

/// <summary>How a form or one of its fields wants to be shown. Widths and heights are shares of the room there is; 0 leaves it open.</summary>
public class DisplayOptions
{
    public float preferredWidth;
    public float containerMinWidth, containerMinHeight;
    public float containerMaxWidth, containerMaxHeight;
    public float containerFixedWidth, containerFixedHeight;
    /// <summary>A number is told while it is dragged, not only when it is let go.</summary>
    public bool continuousInput = true;
    public bool useDismissHotkey = true;
    public bool fadeBackground = true;
    public bool enableWordWrapping = true;
    public bool useAsPreferredWidth;
    public bool displayNumericalValue;
    public int displayDecimalPlaces = 1;
    public bool justifyHorizontalElements;
    public bool centeredVerticalAlignment;
    /// <summary>A text whose width the field takes.</summary>
    public string preferredWidthReference;
    public string textStyle;
    public string textFilter;
    public float textScale = 1;
    public bool leftToRightTextRequired;
    /// <summary>Shown in the base font and without the language's own rules, as names of languages are.</summary>
    public bool bypassLocFeatures;
    public FontAsset fontOverride;
    /// <summary>Replaces <see cref="preferredWidth"/> when it answers more than 0.</summary>
    public Func<float> dynamicWidth = () => 0;
}
