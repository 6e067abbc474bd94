/*
 * Draws an overlay label as text with an optional fill behind it. SetLabel, Init and
 * GetNormalizedSize share UpdateText, which applies the current language and text size and fits
 * both rectangles to the text, so a changed setting takes effect at the next measurement.
 */
namespace Clv.UI;

public class OverlayLabel_Modern : OverlaySubElement_Modern, IOverlayLabel
{
    OverlayLabel overlayLabel;
    SdfText textMesh;
    Rectangle textTransform;
    Image fill;
    /// <summary>Margins at a font size of 1.</summary>
    Vector4 normalizedMargin;
    /// <summary>Font size of the template, relative to the base font size.</summary>
    float textScale;

    public static OverlayLabel_Modern Create(OverlayLabel parent)
    {
        var subElement = Create<OverlayLabel_Modern>("OverlayLabel_Modern", parent);
        subElement.overlayLabel = parent;
        return subElement;
    }

    protected override void Create()
    {
        base.Create();
        textMesh = Find("Text").Get<SdfText>();
        textTransform = textMesh.Get<Rectangle>();
        fill = Find("Fill").Get<Image>();
        normalizedMargin = TextMeshUtility.GetNormalizedTextMeshMargin(textMesh);
        textScale = textMesh.size / ModernSettings.baseFontSize;
    }

    public override void Init() => UpdateText();

    Vector2 UpdateText()
    {
        if (LocManager.main.Exists()) textMesh.font = LocManager.main.activeLanguage.modernFontAsset;
        textMesh.size = ModernSettings.uiFontSize * textScale;
        // Margins grow with the text: a normalized margin of 0.5 is 10 at a font size of 20. Size,
        // margin and weight must be set before the text is measured.
        textMesh.margin = normalizedMargin * textMesh.size;
        SelectFontWeight(textMesh);
        var size = textMesh.GetPreferredSize();
        textTransform.SetSize(size);
        rectTransform.SetSize(size);
        return size;
    }

    /// <summary>
    /// An empty label takes no space, although its margins alone would have a size.
    /// </summary>
    public override Vector2 GetNormalizedSize() => string.IsNullOrEmpty(textMesh.text) ? Vector2.Zero : 2 * UpdateText() / Canvas.Height;

    public void SetLabel(string text)
    {
        textMesh.text = text;
        UpdateText();
        fill.IsOutOfView = !overlayLabel.backgroundFill || string.IsNullOrEmpty(text);
    }
}
