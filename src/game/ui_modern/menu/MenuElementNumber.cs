/*
 * Edits a numeric form field with a slider, optionally beside the formatted number. Pointer
 * handlers and ChangeValue work on numberValueLocal, a local copy that SetValue changes and
 * UpdateFormField writes to the field; LoadFormField and RefreshState copy the other way. Handle
 * placement goes through SetSliderPosition, which knows logical fractions (0 is the minimum) and
 * mirrors them for right-to-left languages. The handle needs final sizes, so it is placed in
 * PostRefreshLayout, after RefreshLayout has sized label, bar and handle.
 */
namespace Clv.UI.Modern;

/// <summary>A number with a slider.</summary>
public class MenuElementNumber : MenuElementRow, ICanvasDown, ICanvasDrag, ICanvasUp
{
    Rectangle sliderRect, handleRect, handleMask;
    SdfText textLabel, textValue, textBar, textHandle;
    Vector4 marginBaseLabel, marginBaseValue, marginBaseBar, marginBaseHandle;
    /// <summary>
    /// The base values are the unscaled ones of the template. SetMargins computes from them each
    /// time, so repeated calls do not add up.
    /// </summary>
    float sliderMarginLeft, sliderMarginRight, sliderBaseMarginLeft, sliderBaseMarginRight;
    Vector2 handleMaskBaseSizeDelta;
    /// <summary>
    /// The number as shown. It can differ from Field.value until UpdateFormField copies it.
    /// </summary>
    float numberValueLocal;

    NumberField Field => (NumberField)formField;
    protected override SdfText[] AllTexts => [textLabel, textValue, textBar, textHandle];
    bool HasValue => options.displayNumericalValue;
    /// <summary>
    /// A step of 0 or less means a continuous slider.
    /// </summary>
    bool IsStepped => Field.step > 0;
    float Range => Field.maxValue - Field.minValue;

    protected override void Create()
    {
        base.Create();
        sliderRect = Find("Slider").Get<Rectangle>();
        handleRect = Find("Slider/Handle").Get<Rectangle>();
        handleMask = Find("Slider/Handle/Mask").Get<Rectangle>();
        textLabel = Find("Label").Get<SdfText>();
        textValue = Find("Value").Get<SdfText>();
        textBar = Find("Slider/Bar").Get<SdfText>();
        textHandle = Find("Slider/Handle/Sign").Get<SdfText>();
        (marginBaseLabel, marginBaseValue, marginBaseBar, marginBaseHandle) = (textLabel.margin, textValue.margin, textBar.margin, textHandle.margin);
        handleMaskBaseSizeDelta = handleMask.sizeDelta;
        sliderBaseMarginLeft = sliderMarginLeft = sliderRect.anchoredPosition.X;
        sliderBaseMarginRight = sliderMarginRight = sliderRect.sizeDelta.X;
    }

    public override void LoadFormField(FormField field)
    {
        numberValueLocal = Field.value;
        ApplyLocSettings(textLabel, true);
        textValue.align = isRightToLeftLanguage ? Align.Left : Align.Right;
        ApplyDebugLocData(textLabel, Field.label);
    }

    string GetDisplayText() => ApplyFinalLocStringFixes(ApplyTextFilter(Field.label.ToString()));
    string Format(float value) => value.ToString("n" + options.displayDecimalPlaces, LocUtility.GetCurrentCultureInfo());
    string GetValueDisplay() => HasValue ? Format(numberValueLocal) : "";
    float GetNormalizedValue() => (numberValueLocal - Field.minValue) / Range;

    void ShowValue()
    {
        string value = GetValueDisplay();
        // The hidden dash goes on the side that faces the label, so the number itself stays at the
        // outer edge of the row.
        textValue.text = !HasValue ? "" : isRightToLeftLanguage ? value + MenuUtility.hiddenEmdash : MenuUtility.hiddenEmdash + value;
    }

    // ---- layout

    public override float GetPreferredWidth()
    {
        textLabel.text = GetDisplayText();
        float width = MenuUtility.GetTextSizeWithMargin(textLabel).X;
        if (!HasValue) return width;
        // Measures the maximum instead of the current number, so the preferred width does not
        // change while the user drags. RefreshLayout puts the real text back through ShowValue.
        textValue.text = Format(Field.maxValue) + Dingbats.WithFontTag(Dingbats.BarHorizontal);
        return width + MenuUtility.GetTextSizeWithMargin(textValue).X;
    }

    public override void RefreshLayout()
    {
        textLabel.align = !HasValue ? Align.Center : isRightToLeftLanguage ? Align.Right : Align.Left;
        textLabel.text = GetDisplayText();
        textLabel.Rebuild();
        var labelSize = MenuUtility.GetTextSizeWithMargin(textLabel);
        ShowValue();
        var valueSize = HasValue ? MenuUtility.GetTextSizeWithMargin(textValue) : Vector2.Zero;

        float barHeight = LayOutBar();
        var handleSize = MenuUtility.GetTextSizeWithMargin(textHandle);
        handleRect.SetSize(handleSize);
        sliderRect.sizeDelta = new Vector2(-sliderMarginLeft - sliderMarginRight, barHeight);
        // The slider starts below the label, so the row is as high as both together.
        sliderRect.anchoredPosition = new Vector2(sliderMarginLeft, -labelSize.Y);

        preferredSize = new Vector2(labelSize.X + valueSize.X, labelSize.Y + barHeight);
        SetHeight(textLabel, labelSize.Y);
        SetHeight(textValue, labelSize.Y);
        SetHeight(textBar, barHeight);
        SetHeight(preferredSize.Y);
        RefreshButton();
    }

    float LayOutBar()
    {
        textBar.text = Dingbats.BarHorizontal;
        float segmentWidth = textBar.DrawnBounds.Width;
        // One segment more than fits, so that rounding down leaves no gap: a row 100 wide with
        // segments of 30 gets 3 + 1 = 4. A segment without width gives 0 instead of a division by
        // zero.
        int count = segmentWidth <= 0 ? 0 : Math.Max(0, (int)(rectTransform.Size.X / segmentWidth) + 1);
        // Measured while the text is still a single segment, before the repeated bar replaces it.
        float height = MenuUtility.GetTextSizeWithMargin(textBar).Y;
        textBar.text = string.Concat(Enumerable.Repeat(Dingbats.BarHorizontal, count));
        return height;
    }

    /// <summary>
    /// The page sets its final width only after RefreshLayout of the rows, and the handle position
    /// depends on that width.
    /// </summary>
    public override void PostRefreshLayout() => SetSliderPosition(GetNormalizedValue(), false);

    void OnRectangleChanged()
    {
        // The rectangle can change before the page has assigned the field, and the normalized
        // value cannot be computed without one.
        if (formField != null) SetSliderPosition(GetNormalizedValue(), false);
    }

    // ---- slider

    /// <summary>Moves the handle: 0 is the minimum, 1 the maximum. <paramref name="updateField"/> also changes the number.</summary>
    void SetSliderPosition(float fraction, bool updateField)
    {
        float range = sliderRect.Size.X - handleRect.Size.X;
        // Without room to move there is no position to compute, and x / range below would divide
        // by zero.
        if (range <= 0) return;
        // Centres the handle on the fraction and keeps it inside the slider. With a slider of 220
        // and a handle of 20, range is 200: fraction 0.5 gives 110 - 10 = 100, and fraction 0
        // gives -10, clamped to 0.
        float x = Math.Clamp(MirrorIfRightToLeft(fraction) * sliderRect.Size.X - handleRect.Size.X / 2, 0, range);
        float value = MirrorIfRightToLeft(x / range);
        if (IsStepped)
        {
            // The step becomes a share of the range, so 5 in a range of 0 to 100 is 0.05. The
            // handle then moves to the quantized place.
            value = Maths.Quantize(value, Field.step / Range);
            x = range * MirrorIfRightToLeft(value);
        }
        handleRect.anchoredPosition = new Vector2(x, 0);
        if (updateField) SetValue(Field.minValue + Math.Clamp(value, 0, 1) * Range);
    }

    float MirrorIfRightToLeft(float fraction) => isRightToLeftLanguage ? 1 - fraction : fraction;

    void SetValue(float value)
    {
        if (IsStepped) value = Maths.Quantize(value, Field.step);
        // An unchanged number causes neither a new text nor a write to the field.
        if (Maths.Approximately(value, numberValueLocal)) return;
        numberValueLocal = value;
        ShowValue();
        UpdateFormFieldDeferred(false);
    }

    void FollowPointer(bool updateField)
    {
        // SetSliderPosition mirrors again, so the handle stays under the pointer while the number
        // is mirrored: right to left, a pointer at 0.2 becomes fraction 0.8, then position 0.2.
        if (Field.isInteractable) SetSliderPosition(MirrorIfRightToLeft(GetPointerFraction(sliderRect)), updateField);
    }

    /// <summary>
    /// Without continuousInput, pressing and dragging only move the handle; number and field follow
    /// on release.
    /// </summary>
    void ICanvasDown.CanvasDown(CanvasPointer pointer) => FollowPointer(options.continuousInput);
    void ICanvasDrag.CanvasDrag(CanvasPointer pointer) => FollowPointer(options.continuousInput);
    void ICanvasUp.CanvasUp(CanvasPointer pointer) => FollowPointer(true);
    protected override void OnClicked() => AudioManager.PlayClickSound();

    public override bool ChangeValue(int direction)
    {
        // A continuous slider moves by a tenth of its range, so by 5 in a range of 0 to 50.
        float step = IsStepped ? Field.step : Range / 10;
        SetValue(Math.Clamp(numberValueLocal + (isRightToLeftLanguage ? -direction : direction) * step, Field.minValue, Field.maxValue));
        SetSliderPosition(GetNormalizedValue(), false);
        return true;
    }

    public override void RefreshState()
    {
        // The field wins over the local number here. The slider is moved with updateField false,
        // so this refresh is not written back.
        numberValueLocal = Field.value;
        ShowValue();
        SetSliderPosition(GetNormalizedValue(), false);
        RefreshButton();
    }

    public override void UpdateFormField() => Field.value = numberValueLocal;

    protected override void Update()
    {
        foreach (var text in AllTexts) text.tint = canvasRenderer.tint;
    }

    // ---- text

    public override void SetFontAsset(FontAsset font) => textLabel.font = textValue.font = font;

    protected override void SetMargins()
    {
        var parentMargin = GetParentMargin();
        float scale = ModernSettings.uiScale;
        bool rightToLeft = isRightToLeftLanguage;
        // Label and value share a line, so each takes the page's side margin only at its outer
        // edge. Left to right, with 10 left and 12 right, the label gets 10 and 0, the value 0 and
        // 12. A label without value is centred and takes both.
        textLabel.margin = CalculateMargin(marginBaseLabel, new Vector4(!HasValue || !rightToLeft ? parentMargin.X : 0, parentMargin.Y, !HasValue || rightToLeft ? parentMargin.Z : 0, 0));
        textValue.margin = CalculateMargin(marginBaseValue, new Vector4(rightToLeft ? parentMargin.X : 0, parentMargin.Y, rightToLeft ? 0 : parentMargin.Z, 0));
        // The bottom margin belongs to bar and handle, the lowest texts of the row; label and
        // value take the top margin.
        textBar.margin = marginBaseBar * scale + new Vector4(0, 0, 0, parentMargin.W);
        textHandle.margin = marginBaseHandle * scale + new Vector4(0, 0, 0, parentMargin.W);
        sliderMarginLeft = parentMargin.X + sliderBaseMarginLeft * scale;
        sliderMarginRight = parentMargin.Z + sliderBaseMarginRight * scale;
        handleMask.sizeDelta = handleMaskBaseSizeDelta * scale;
    }
}
