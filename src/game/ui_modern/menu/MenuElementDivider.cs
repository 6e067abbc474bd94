/*
 * Draws text inside a mask, either once or repeated until it covers the row. A single symbol
 * reports its width to the page, whereas a repeated pattern reports 0 and is filled in by
 * PostRefreshLayout from the row's actual width. Both ways use ApplySize, which derives the
 * heights of text, mask and row from one measurement.
 */
namespace Clv.UI.Modern;

/// <summary>A repeated pattern across the page, or a single symbol.</summary>
public class MenuElementDivider : MenuElement
{
    Clipping rectMask;
    Rectangle maskRect;
    SdfText textMesh;
    Vector4 baseMarginText, baseMarginMask;

    DividerField Field => (DividerField)formField;

    protected override void Create()
    {
        base.Create();
        rectMask = Find("Mask").Get<Clipping>();
        maskRect = rectMask.Get<Rectangle>();
        textMesh = Find("Mask/Pattern").Get<SdfText>();
        baseMarginText = textMesh.margin;
        baseMarginMask = rectMask.padding;
    }

    public override void LoadFormField(FormField field)
    {
        if (string.IsNullOrEmpty(field.name)) node.name = "---";
        if (options.fontOverride != null) textMesh.font = options.fontOverride;
    }

    Vector2 AddMaskPadding(Vector2 size) => size + new Vector2(rectMask.padding.X + rectMask.padding.Z, rectMask.padding.Y + rectMask.padding.W);

    public override float GetPreferredWidth()
    {
        if (Field.isRepeating) return 0;
        textMesh.text = Field.pattern;
        return AddMaskPadding(MenuUtility.GetTextSizeWithMargin(textMesh)).X;
    }

    public override void RefreshLayout()
    {
        textMesh.text = Field.pattern;
        var size = MenuUtility.GetTextSizeWithMargin(textMesh);
        ApplySize(size, Field.isRepeating ? 0 : AddMaskPadding(size).X);
    }

    public override void PostRefreshLayout()
    {
        if (!Field.isRepeating) return;
        textMesh.colour = Field.patternColor;
        // Go back to a single pattern before measuring, because an earlier call leaves the
        // repeated text here.
        textMesh.text = Field.pattern;
        float patternWidth = textMesh.DrawnBounds.Width;
        // A row 100 wide and a pattern 30 wide give 3 + 1 = 4 copies, which cover 120; the mask
        // takes the surplus. A pattern without width gives no copies, which avoids dividing by
        // zero.
        int count = patternWidth <= 0 ? 0 : (int)(rectTransform.Size.X / patternWidth) + 1;
        textMesh.text = Field.patternLeft + string.Concat(Enumerable.Repeat(Field.pattern, count)) + Field.patternRight;
        ApplySize(MenuUtility.GetTextSizeWithMargin(textMesh), 0);
    }

    void ApplySize(Vector2 size, float width)
    {
        preferredSize = new Vector2(width, AddMaskPadding(size).Y);
        SetHeight(textMesh, size.Y);
        maskRect.SetSize(new Vector2(maskRect.Size.X, preferredSize.Y));
        SetHeight(preferredSize.Y);
    }

    public override void SetFontAsset(FontAsset font) { }
    public override void SetFontWeight(int weight) => textMesh.weight = weight;

    public override void SetFontSize(float size)
    {
        textMesh.size = size * options.textScale;
        // Margin and padding are computed from the template's values, so repeated calls do not
        // scale them twice.
        textMesh.margin = baseMarginText * ModernSettings.uiScale;
        rectMask.padding = baseMarginMask * ModernSettings.uiScale;
    }
}
