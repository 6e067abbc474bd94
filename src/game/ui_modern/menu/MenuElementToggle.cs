/*
 * Shows a label with a checkbox at the far edge and flips a local state on click. OnToggle changes
 * the local state and requests a deferred write, and UpdateFormField copies it to the field;
 * LoadFormField and RefreshState take the field's state back. In layout the checkbox is measured
 * first, because its width becomes a margin of the label.
 */
namespace Clv.UI.Modern;

/// <summary>An option that is on or off, with a checkbox.</summary>
public class MenuElementToggle : MenuElementTextBase
{
    /// <summary>Space between label and checkbox. Non-breaking, because ordinary spaces at the end of a line have no width.</summary>
    const string Gap = "\u00A0\u00A0\u00A0";

    SdfText textMeshToggle;
    Vector4 toggleBaseMargin;
    /// <summary>
    /// The state as shown, which can differ from Field.state until UpdateFormField runs.
    /// </summary>
    bool toggleStateLocal;

    ToggleField Field => (ToggleField)formField;

    protected override void Create()
    {
        base.Create();
        textMeshToggle = Find("Toggle").Get<SdfText>();
        toggleBaseMargin = textMeshToggle.margin;
    }

    protected override string GetDisplayText() => ApplyTextFilter(ApplyFinalLocStringFixes(Field.label.ToString()));

    public override void LoadFormField(FormField field)
    {
        base.LoadFormField(field);
        textMeshToggle.align = isRightToLeftLanguage ? Align.Left : Align.Right;
        ShowState(Field.state);
        ApplyDebugLocData(textMesh, Field.label);
    }

    void ShowState(bool state)
    {
        toggleStateLocal = state;
        string symbols = state ? Dingbats.ToggleBox + Dingbats.ToggleMark : Dingbats.ToggleBox;
        // The gap stands on the side that faces the label.
        textMeshToggle.text = isRightToLeftLanguage ? symbols + Gap : Gap + symbols;
    }

    public override float GetPreferredWidth() => base.GetPreferredWidth() + MenuUtility.GetTextSizeWithMargin(textMeshToggle).X;

    public override void RefreshLayout()
    {
        textMeshToggle.Rebuild();
        float markWidth = MenuUtility.GetTextSizeWithMargin(textMeshToggle).X;
        var margin = textMesh.margin;
        // Keeps the label from running under the checkbox. This must precede the base layout,
        // which wraps and measures the label with this margin.
        textMesh.margin = isRightToLeftLanguage ? margin with { X = markWidth } : margin with { Z = markWidth };
        base.RefreshLayout();
        // Adds up checkbox, drawn label and outer margin, rounded up so that a fraction cannot
        // make the page too narrow: 40 + 100.3 + 10 gives 151.
        preferredSize.X = MathF.Ceiling(markWidth + textMesh.DrawnBounds.Width + (isRightToLeftLanguage ? textMesh.margin.Z : textMesh.margin.X));
        SetHeight(textMeshToggle, preferredSize.Y);
        RefreshButton();
        // The height has changed since the first rebuild, and the baselines below are read from
        // the laid-out text.
        textMeshToggle.Rebuild();
        // Align the baselines of label and checkbox.
        textMeshToggle.Get<Rectangle>().anchoredPosition = new Vector2(0,
            TextMeshUtility.GetBaselineDelta(textMesh, textMeshToggle) + TextMeshUtility.GetDingbatBaselineOffset(textMeshToggle.size));
    }

    public override void RefreshState()
    {
        ShowState(Field.state);
        RefreshButton();
    }

    protected override void Update() => textMeshToggle.tint = canvasRenderer.tint;

    protected override void OnClicked()
    {
        OnToggle();
        AudioManager.PlayClickSound();
    }

    /// <summary>
    /// Flips what is shown, not the field, and plays no sound; OnClicked adds that.
    /// </summary>
    public void OnToggle()
    {
        ShowState(!toggleStateLocal);
        UpdateFormFieldDeferred(false);
    }

    public override void UpdateFormField() => Field.state = toggleStateLocal;

    public override void SetFontWeight(int weight)
    {
        base.SetFontWeight(weight);
        textMeshToggle.weight = weight;
    }

    public override void SetFontSize(float size)
    {
        textMeshToggle.size = size * options.textScale;
        // The base method also calls SetMargins, which is overridden here and covers the checkbox
        // too.
        base.SetFontSize(size);
    }

    protected override void SetMargins()
    {
        base.SetMargins();
        var parentMargin = GetParentMargin();
        // The checkbox keeps the page's margin only at its outer edge; the side towards the label
        // gets none.
        if (isRightToLeftLanguage) parentMargin.Z = 0;
        else parentMargin.X = 0;
        textMeshToggle.margin = CalculateMargin(toggleBaseMargin, parentMargin);
    }
}
