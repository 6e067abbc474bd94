/*
 * Measures and lays out a row around one text that subclasses supply through GetDisplayText. The
 * page asks for the preferred width first, sets its own width, and then calls RefreshLayout, which
 * measures the height at that width.
 */
namespace Clv.UI.Modern;

/// <summary>A row that consists of one text. Subclasses may add a control beside it.</summary>
public abstract class MenuElementTextBase : MenuElement
{
    protected SdfText textMesh;
    Vector4 baseMargin;

    protected abstract string GetDisplayText();

    protected override void Create()
    {
        base.Create();
        textMesh = Get<SdfText>();
        baseMargin = textMesh.margin;
    }

    public override void LoadFormField(FormField field)
    {
        textMesh.wraps = options.enableWordWrapping;
        if (options.fontOverride != null) textMesh.font = options.fontOverride;
        else ApplyLocSettings(textMesh, false);
    }

    public override float GetPreferredWidth()
    {
        // A reference text can stand in for the real one while measuring; RefreshLayout restores
        // the real text.
        textMesh.text = options.preferredWidthReference ?? GetDisplayText();
        return MenuUtility.GetTextSizeWithMargin(textMesh).X;
    }

    public override void RefreshLayout()
    {
        textMesh.text = GetDisplayText();
        // Wrapping depends on the current width, so the text is rebuilt before its height is read.
        textMesh.Rebuild();
        preferredSize = MenuUtility.GetTextSizeWithMargin(textMesh);
        SetHeight(preferredSize.Y);
    }

    public override void SetFontAsset(FontAsset font)
    {
        // The page sets its font after loading the row, which would otherwise replace the
        // override.
        if (options.fontOverride == null) textMesh.font = font;
    }

    public override void SetFontWeight(int weight) => textMesh.weight = SelectFontWeight(textMesh);

    public override void SetFontSize(float size)
    {
        textMesh.size = size * options.textScale;
        SetMargins();
    }

    protected virtual void SetMargins() => textMesh.margin = CalculateMargin(baseMargin, GetParentMargin());
}
