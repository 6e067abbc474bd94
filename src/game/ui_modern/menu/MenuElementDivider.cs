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

    Vector2 WithMask(Vector2 size) => size + new Vector2(rectMask.padding.X + rectMask.padding.Z, rectMask.padding.Y + rectMask.padding.W);

    public override float GetPreferredWidth()
    {
        if (Field.isRepeating) return 0;
        textMesh.text = Field.pattern;
        return WithMask(MenuUtility.GetTextSizeWithMargin(textMesh)).X;
    }

    public override void RefreshLayout()
    {
        textMesh.text = Field.pattern;
        var size = MenuUtility.GetTextSizeWithMargin(textMesh);
        TakeHeight(size, Field.isRepeating ? 0 : WithMask(size).X);
    }

    public override void PostRefreshLayout()
    {
        if (!Field.isRepeating) return;
        textMesh.colour = Field.patternColor;
        textMesh.text = Field.pattern;
        float one = textMesh.DrawnBounds.Width;
        int count = one <= 0 ? 0 : (int)(rectTransform.Size.X / one) + 1;
        textMesh.text = Field.patternLeft + string.Concat(Enumerable.Repeat(Field.pattern, count)) + Field.patternRight;
        TakeHeight(MenuUtility.GetTextSizeWithMargin(textMesh), 0);
    }

    void TakeHeight(Vector2 size, float width)
    {
        preferredSize = new Vector2(width, WithMask(size).Y);
        SetHeight(textMesh, size.Y);
        maskRect.SetSize(new Vector2(maskRect.Size.X, preferredSize.Y));
        SetHeight(preferredSize.Y);
    }

    public override void SetFontAsset(FontAsset font) { }
    public override void SetFontWeight(int weight) => textMesh.weight = weight;

    public override void SetFontSize(float size)
    {
        textMesh.size = size * options.textScale;
        textMesh.margin = baseMarginText * ModernSettings.uiScale;
        rectMask.padding = baseMarginMask * ModernSettings.uiScale;
    }
}
