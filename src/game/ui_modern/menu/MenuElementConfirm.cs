/*
 * Places two options and a divider in one row and calls the field's callback for the option that
 * is clicked. The texts and buttons are stored by side, and the language's direction decides at
 * each use which side means confirm. Layout takes two passes: RefreshLayout measures the texts and
 * sets the row's height, then PostRefreshLayout hands out the width that the row has beyond that.
 * The second pass relies on the preferredSize left by the first.
 */
namespace Clv.UI.Modern;

/// <summary>Confirm and cancel, side by side. Confirm comes first in reading direction.</summary>
public class MenuElementConfirm : MenuElementRow
{
    Rectangle centerRect;
    SdfText textLeft, textRight, textDivider;
    Button buttonLeft, buttonRight;
    Vector4 baseMarginLeft, baseMarginRight, baseMarginDivider;

    ConfirmField Field => (ConfirmField)formField;
    /// <summary>
    /// Order from left to right. Arrange and RefreshLayout match widths to texts by this order, so
    /// the divider has to stay in the middle.
    /// </summary>
    protected override SdfText[] AllTexts => [textLeft, textDivider, textRight];
    bool isButtonLeftInteractable => isRightToLeftLanguage ? Field.isCancelInteractable : Field.isConfirmInteractable;
    bool isButtonRightInteractable => isRightToLeftLanguage ? Field.isConfirmInteractable : Field.isCancelInteractable;

    protected override void Create()
    {
        base.Create();
        centerRect = Find("Center").Get<Rectangle>();
        textLeft = Find("Center/LeftOption").Get<SdfText>();
        textRight = Find("Center/RightOption").Get<SdfText>();
        textDivider = Find("Center/Divider").Get<SdfText>();
        // Gamepads select the buttons in the order of their nodes: confirm comes first.
        if (isRightToLeftLanguage) textRight.node.SiblingIndex = 0;
        buttonLeft = textLeft.Get<Button>();
        buttonRight = textRight.Get<Button>();
        buttonLeft.Clicked += () => Choose(!isRightToLeftLanguage);
        buttonRight.Clicked += () => Choose(isRightToLeftLanguage);
        buttonLeft.Entered += PlayHoverSound;
        buttonRight.Entered += PlayHoverSound;
        (baseMarginLeft, baseMarginRight, baseMarginDivider) = (textLeft.margin, textRight.margin, textDivider.margin);
    }

    void Choose(bool confirm)
    {
        if (confirm) Field.onConfirm();
        else Field.onCancel();
        AudioManager.PlayClickSound();
    }

    public override void LoadFormField(FormField field)
    {
        ApplyDebugLocData(isRightToLeftLanguage ? textRight : textLeft, Field.confirmLabel);
        ApplyDebugLocData(isRightToLeftLanguage ? textLeft : textRight, Field.cancelLabel);
    }

    string GetDisplayText(Message text) => ApplyFinalLocStringFixes(ApplyTextFilter(text.ToString()));

    void SetTexts()
    {
        string confirm = GetDisplayText(Field.confirmLabel), cancel = GetDisplayText(Field.cancelLabel);
        (textLeft.text, textRight.text) = isRightToLeftLanguage ? (cancel, confirm) : (confirm, cancel);
    }

    public override float GetPreferredWidth()
    {
        SetTexts();
        return AllTexts.Sum(text => MenuUtility.GetTextSizeWithMargin(text).X);
    }

    public override void RefreshLayout()
    {
        SetTexts();
        var sizes = Array.ConvertAll(AllTexts, MenuUtility.GetTextSizeWithMargin);
        preferredSize = new Vector2(sizes.Sum(size => size.X), sizes.Max(size => size.Y));
        Arrange(sizes[0].X, sizes[1].X, sizes[2].X);
        SetHeight(preferredSize.Y);
        SetInteractiveState(menuPage.isInteractable);
    }

    /// <summary>
    /// Puts each text where the previous one ends: widths of 100, 20 and 80 give positions 0, 100
    /// and 120, and a centre 200 wide.
    /// </summary>
    void Arrange(params float[] widths)
    {
        float x = 0;
        for (int i = 0; i < widths.Length; i++)
        {
            var rectangle = AllTexts[i].Get<Rectangle>();
            rectangle.SetSize(new Vector2(widths[i], preferredSize.Y));
            rectangle.anchoredPosition = new Vector2(x, 0);
            x += widths[i];
        }
        centerRect.SetSize(new Vector2(x, preferredSize.Y));
    }

    /// <summary>Gives the row's extra width to the two options, which move to the ends of the row or stay together in the middle.</summary>
    public override void PostRefreshLayout()
    {
        // A row 400 wide with a preferred width of 300 gives each option 50 more. A row that is
        // too narrow gives 0 instead of a negative width.
        float extraPerOption = MathF.Max(0, rectTransform.Size.X - preferredSize.X) / 2;
        Arrange(textLeft.GetPreferredSize().X + extraPerOption, textDivider.GetPreferredSize().X, textRight.GetPreferredSize().X + extraPerOption);
        // The extra width makes each option wider than its text, so alignment decides where the
        // space shows: next to the divider when justified, otherwise at the outer ends.
        textLeft.align = options.justifyHorizontalElements ? Align.Left : Align.Right;
        textRight.align = options.justifyHorizontalElements ? Align.Right : Align.Left;
        textLeft.Rebuild();
        textDivider.Rebuild();
        var divider = textDivider.Get<Rectangle>();
        // Adding does not accumulate over repeated calls, because Arrange has just reset the
        // vertical position to 0.
        divider.anchoredPosition += new Vector2(0, TextMeshUtility.GetBaselineDelta(textLeft, textDivider) + TextMeshUtility.GetDingbatBaselineOffset(textDivider.size));
    }

    public override void RefreshState() => SetInteractiveState(menuPage.isInteractable);

    /// <summary>
    /// The caller, the field and the option itself must all allow it, so one option can be disabled
    /// while the other still works.
    /// </summary>
    public override void SetInteractiveState(bool state)
    {
        buttonLeft.interactable = state && Field.isInteractable && isButtonLeftInteractable;
        buttonRight.interactable = state && Field.isInteractable && isButtonRightInteractable;
    }

    public override void SetFontAsset(FontAsset font) => textLeft.font = textRight.font = font;

    protected override void SetMargins()
    {
        var parentMargin = GetParentMargin();
        // The page's side padding counts only at the outer ends: with a padding of 20 and a scaled
        // template margin of 12, the left option gets 20 on its left.
        textLeft.margin = CalculateMargin(baseMarginLeft, parentMargin with { Z = 0 });
        textRight.margin = CalculateMargin(baseMarginRight, parentMargin with { X = 0 });
        textDivider.margin = CalculateMargin(baseMarginDivider, parentMargin with { X = 0, Z = 0 });
    }
}
