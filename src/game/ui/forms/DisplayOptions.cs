namespace Clv.UI;

/// <summary>How a form or one of its fields is displayed. Widths and heights are fractions of the available space; 0 leaves them automatic.</summary>
public class DisplayOptions
{
    public float preferredWidth;
    public float containerMinWidth, containerMinHeight;
    public float containerMaxWidth, containerMaxHeight;
    public float containerFixedWidth, containerFixedHeight;
    /// <summary>Whether a number changes while its slider is dragged, not only when it is released.</summary>
    public bool continuousInput = true;
    public bool useDismissHotkey = true;
    public bool fadeBackground = true;
    public bool enableWordWrapping = true;
    public bool useAsPreferredWidth;
    public bool displayNumericalValue;
    public int displayDecimalPlaces = 1;
    public bool justifyHorizontalElements;
    public bool centeredVerticalAlignment;
    /// <summary>The field's preferred width is that of this text instead of its own.</summary>
    public string preferredWidthReference;
    public string textStyle;
    public string textFilter;
    public float textScale = 1;
    public bool leftToRightTextRequired;
    /// <summary>Whether the text of a field gets no language-specific processing, for instance because it is the name of a language. A form with this option uses the base font.</summary>
    public bool bypassLocFeatures;
    public FontAsset fontOverride;
    /// <summary>Overrides <see cref="preferredWidth"/> while it returns more than 0.</summary>
    public Func<float> dynamicWidth = () => 0;
}
