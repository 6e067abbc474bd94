/*
 * Shows a label above a selector in which two arrows flank the current option. The index of that
 * option is held here: ShowOption displays it, SelectEnum moves it, and the field receives it at
 * once or, if deferred, when the form is saved. The option labels are read once per LoadFormField,
 * and the layout measures all of them so that the row keeps its size while the player browses.
 * Margins have to be set before measuring, since the measured sizes include them.
 */
namespace Clv.UI.Modern;

/// <summary>A choice between several options. The left half of the row selects the previous option, the right half the next; in right-to-left languages the reverse.</summary>
public class MenuElementEnum : MenuElementRow
{
    Rectangle selectorRect;
    public SdfText textLeft, textSelected;
    SdfText textLabel, textRight;
    Vector4 marginBaseLabel, marginBaseSelected, marginBaseArrow;
    Message[] enumLabels = [];
    int enumSelectedIndex;
    /// <summary>Whether the selected option is aligned with the arrows. False where the caller aligns it, because each option has its own font.</summary>
    public bool applyBaselineAlignment = true;

    EnumField Field => (EnumField)formField;
    protected override SdfText[] AllTexts => [textLabel, textLeft, textRight, textSelected];

    protected override void Create()
    {
        base.Create();
        selectorRect = Find("Selector").Get<Rectangle>();
        textLabel = Find("Label").Get<SdfText>();
        textLeft = Find("Selector/Left").Get<SdfText>();
        textRight = Find("Selector/Right").Get<SdfText>();
        textSelected = Find("Selector/Selected").Get<SdfText>();
        (marginBaseLabel, marginBaseSelected, marginBaseArrow) = (textLabel.margin, textSelected.margin, textLeft.margin);
    }

    string GetDisplayText(Message text) => ApplyFinalLocStringFixes(ApplyTextFilter(text.ToString()));

    public override void LoadFormField(FormField field)
    {
        enumLabels = Enumerable.Range(0, Field.count).Select(i => Field.getIndexDisplayText(i)).ToArray();
        ApplyLocSettings(textLabel, true);
        ApplyLocSettings(textSelected, true);
        ApplyDebugLocData(textLabel, Field.label);
        ShowOption(Field.selectedIndex);
    }

    /// <summary>
    /// Stores the index even if it is out of range, but then leaves the displayed text as it was.
    /// </summary>
    void ShowOption(int index)
    {
        enumSelectedIndex = index;
        if (index < 0 || index >= enumLabels.Length) return;
        textSelected.text = GetDisplayText(enumLabels[index]);
        ApplyDebugLocData(textSelected, enumLabels[index]);
    }

    /// <summary>Returns the size of the largest option, so that the layout stays the same for all of them.</summary>
    Vector2 MeasureOptions()
    {
        // Width and height are maximised separately: options of 120 by 20 and 80 by 40 give 120 by
        // 40. Without options the size is zero.
        var largest = Vector2.Zero;
        foreach (var label in enumLabels)
        {
            textSelected.text = GetDisplayText(label);
            largest = Vector2.Max(largest, MenuUtility.GetTextSizeWithMargin(textSelected));
        }
        // The loop used the visible text for measuring, so put the selected option back.
        ShowOption(enumSelectedIndex);
        return largest;
    }

    Vector2 MeasureLabel()
    {
        textLabel.text = GetDisplayText(Field.label);
        // An empty label takes no width, but its top margin still counts as height, which keeps
        // the page's padding above a first row.
        return textLabel.text == "" ? new Vector2(0, textLabel.margin.Y) : MenuUtility.GetTextSizeWithMargin(textLabel);
    }

    public override float GetPreferredWidth()
    {
        var parentMargin = GetParentMargin();
        return MathF.Max(MeasureLabel().X, MeasureOptions().X) + parentMargin.X + parentMargin.Z;
    }

    public override void RefreshLayout()
    {
        var parentMargin = GetParentMargin();
        var labelSize = MeasureLabel();
        // Set the width first, because long options wrap in a narrow row.
        selectorRect.sizeDelta = new Vector2(-parentMargin.X - parentMargin.Z, 0);
        var optionSize = MeasureOptions();
        preferredSize = new Vector2(MathF.Max(labelSize.X, optionSize.X) + parentMargin.X + parentMargin.Z, labelSize.Y + optionSize.Y);
        SetHeight(textLabel, labelSize.Y);
        selectorRect.sizeDelta = new Vector2(-parentMargin.X - parentMargin.Z, optionSize.Y);
        // The selector starts below the label: a label 30 high and options 40 high put it at -30
        // and make the row 70 high.
        selectorRect.anchoredPosition = new Vector2(parentMargin.X, -labelSize.Y);
        foreach (var text in (SdfText[])[textLeft, textRight, textSelected]) SetHeight(text, optionSize.Y);
        SetHeight(preferredSize.Y);
        RefreshButton();
        if (applyBaselineAlignment) AlignBaselines();
    }

    void AlignBaselines()
    {
        bool isCentred = options.centeredVerticalAlignment;
        foreach (var text in (SdfText[])[textLeft, textRight, textSelected])
        {
            text.alignVertical = isCentred ? AlignVertical.Middle : AlignVertical.Top;
            text.Rebuild();
        }
        // Only top-aligned texts are matched by their baselines. The position is assigned, not
        // added to, so repeated layouts do not move the option further.
        float baselineDelta = isCentred ? 0 : TextMeshUtility.GetBaselineDelta(textLeft, textSelected);
        textSelected.Get<Rectangle>().anchoredPosition = new Vector2(0, baselineDelta - TextMeshUtility.GetDingbatBaselineOffset(textLeft.size));
    }

    /// <summary>
    /// Takes the index from the field again, so a choice that has not been written to the field yet
    /// is lost.
    /// </summary>
    public override void RefreshState()
    {
        ShowOption(Field.selectedIndex);
        RefreshButton();
    }

    protected override void Update()
    {
        foreach (var text in AllTexts) text.tint = canvasRenderer.tint;
    }

    /// <summary>
    /// The exact middle counts as right. Without a pointer the fraction is 0, which counts as left.
    /// </summary>
    protected override void OnClicked() => ChangeValue(GetPointerFraction(rectTransform) >= 0.5f ? 1 : -1);

    public override bool ChangeValue(int direction)
    {
        // Turns a direction on screen into a step through the options: in a right-to-left
        // language, right (1) becomes -1, the previous option.
        SelectEnum(isRightToLeftLanguage ? -direction : direction);
        AudioManager.PlayClickSound();
        return true;
    }

    /// <summary>Wraps around at both ends.</summary>
    public void SelectEnum(int direction)
    {
        if (enumLabels.Length == 0) return;
        // With 3 options, 2 + 1 gives 0, and 0 - 1 gives 2.
        ShowOption(Maths.Mod(enumSelectedIndex + direction, enumLabels.Length));
        UpdateFormFieldDeferred(false);
    }

    public override void UpdateFormField() => Field.selectedIndex = enumSelectedIndex;

    public override void SetFontAsset(FontAsset font) => textLabel.font = textSelected.font = font;

    protected override void SetMargins()
    {
        var parentMargin = GetParentMargin();
        textLeft.margin = textRight.margin = Vector4.Max(marginBaseArrow * ModernSettings.uiScale, new Vector4(0, 0, 0, parentMargin.W));
        // Measured after the arrows' margins are set, because the width includes them.
        float arrowWidth = MenuUtility.GetTextSizeWithMargin(textLeft).X;
        // The selector follows below, so the page's bottom padding goes to its texts and not to
        // the label.
        textLabel.margin = CalculateMargin(marginBaseLabel, parentMargin with { W = 0 });
        // Keep the selected option clear of the arrows.
        textSelected.margin = CalculateMargin(marginBaseSelected, new Vector4(2 * arrowWidth, 0, 2 * arrowWidth, parentMargin.W));
    }
}
