/*
 * Shows a task's progress by reading the field again in each Update, so nothing has to notify the
 * row. Once the field is complete, a symbol replaces the percentage and onComplete is called a
 * single time. GetPreferredWidth must run before RefreshLayout, which reuses the height measured
 * there.
 */
namespace Clv.UI.Modern;

/// <summary>The progress of a task, in percent, then a symbol when it is complete.</summary>
public class MenuElementProgress : MenuElement
{
    SdfText textMesh;
    float textScale;
    Vector4 baseMargin;
    bool reachedCompletion;

    ProgressField Field => (ProgressField)formField;

    protected override void Create()
    {
        base.Create();
        textMesh = Find("Percentage").Get<SdfText>();
        // Kept as a ratio to the base font size, so that SetFontSize can preserve the template's
        // proportion.
        textScale = textMesh.size / ModernSettings.baseFontSize;
        baseMargin = textMesh.margin;
    }

    public override void LoadFormField(FormField field) { }

    /// <summary>
    /// The cast cuts decimals off: 0.999 shows 99%, not 100%.
    /// </summary>
    static string FormatPercent(float progress) => $"{(int)(progress * 100)}%";

    public override float GetPreferredWidth()
    {
        // Measures 100%, so the width holds while the digits grow.
        textMesh.text = FormatPercent(1);
        preferredSize = MenuUtility.GetTextSizeWithMargin(textMesh);
        SetHeight(textMesh, preferredSize.Y);
        return preferredSize.X;
    }

    public override void RefreshLayout()
    {
        RefreshState();
        SetHeight(preferredSize.Y);
    }

    protected override void Update() => RefreshState();

    public override void RefreshState()
    {
        if (!Field.isComplete)
        {
            textMesh.text = FormatPercent(Field.progress);
            return;
        }
        textMesh.text = Dingbats.WithFontTag(Dingbats.Success);
        if (reachedCompletion) return;
        // Set before the callback, so a refresh that onComplete triggers cannot call it again.
        reachedCompletion = true;
        Field.onComplete();
    }

    public override void SetFontAsset(FontAsset font) => textMesh.font = font;
    public override void SetFontWeight(int weight) => textMesh.weight = SelectFontWeight(textMesh);

    public override void SetFontSize(float size)
    {
        textMesh.size = textScale * options.textScale * size;
        // Takes the larger margin on each side, not the sum.
        textMesh.margin = Vector4.Max(baseMargin * ModernSettings.uiScale, GetParentMargin());
    }
}
