/*
 * Shows a caption in a box that is laid out again whenever its text, position, width, font scale
 * or display size changes. SetText keeps the raw text, and UpdateTextMesh passes it through
 * LayOut, with smaller fonts if needed. SetVisible sets the goal of the fade, and Update moves the
 * opacity, keeps the count of the subtitle layer and decides whether the box takes presses. Until
 * SetViewportPosition is called, the box aligns itself with the buttons at the lower edge.
 */
namespace Clv.UI.Modern;

/// <summary>Box for captions and subtitles. Its size follows the text.</summary>
public class SubtitlerCaption : Behaviour, ICaption, ICanvasDown
{
    /// <summary>Padding around the text, in line heights.</summary>
    public static readonly Vector2 panelPadding = new(0.5f, 0.25f);
    const float SmallestFontSize = 10, FontSizeStep = 10;

    CanvasGroup canvasGroup;
    SdfText textMesh;
    Rectangle rectTransform, textRect, panelRect;
    Image panelImage;
    /// <summary>
    /// inputText is the text as passed in, text the converted result. LayOut starts from inputText
    /// in each run, so conversions don't pile up.
    /// </summary>
    string inputText = "", text = "";
    bool show, usingViewportPosition, havePressHandler, currentPressStartedOutsideCaption;
    float opacity, lastOpacity, fadeSpeed = 8;
    /// <summary>Maximum width in canvas units, for text at the base font size.</summary>
    float preferredWidth;
    /// <summary>
    /// baseFontSize is the size found on the text at creation and the reference for preferredWidth;
    /// preferredFontSize comes from the settings and is the first size tried.
    /// </summary>
    float preferredFontSize, baseFontSize;
    Action onPointerPress = () => { };

    public Node HoverObj => panelRect.node;
    public bool IsVisible => opacity > 0;
    /// <summary>
    /// SetVisible sets lastOpacity to -1, which no opacity equals, so this is true at once. The
    /// next Update overwrites it before comparing with 0, so the layer count isn't disturbed.
    /// </summary>
    public bool IsBusyFading => opacity != lastOpacity;
    public bool PressActionEnabled { get; set; }

    public static SubtitlerCaption CreateInstance() =>
        LayerUtility.InstantiateOnLayerCanvas("SubtitlerCaption", Layer.Subtitles, null, "_Caption").Get<SubtitlerCaption>();

    protected override void Create()
    {
        rectTransform = Get<Rectangle>();
        canvasGroup = Get<CanvasGroup>();
        textMesh = Find("Text").Get<SdfText>();
        textRect = textMesh.Get<Rectangle>();
        panelRect = Find("Panel").Get<Rectangle>();
        panelImage = panelRect.Get<Image>();
        preferredWidth = rectTransform.Size.X;
        baseFontSize = textMesh.size;
        preferredFontSize = ModernSettings.subtitleFontSize;
        canvasGroup.alpha = 0;
        canvasGroup.blocksHits = false;
        LocManager.main.ApplyLocModernTextSettings(textMesh, true);
        ModernSettings.scaleUpdated += OnScaleUpdated;
        Devices.Display.Resized += UpdateTextMesh;
    }

    protected override void OnDestroyed()
    {
        ModernSettings.scaleUpdated -= OnScaleUpdated;
        Devices.Display.Resized -= UpdateTextMesh;
        // Update raised the layer count when the opacity left 0 and won't run again to lower it,
        // so a caption destroyed while visible must do so here.
        if (IsVisible) Layer.Decrement(Layer.Subtitles);
    }

    void OnScaleUpdated()
    {
        preferredFontSize = ModernSettings.subtitleFontSize;
        UpdateTextMesh();
    }

    // ---- text

    public void SetText(string text)
    {
        inputText = text ?? "";
        UpdateTextMesh();
    }

    /// <summary>Lays out the text, with a smaller font if the box does not fit between its position and the top of the screen.</summary>
    void UpdateTextMesh()
    {
        LayOut(preferredFontSize);
        // Read after the first layout, because AlignWithButtons may have moved the box. From 48
        // the sizes tried are 38, 28, 18 and 10; at 10 the loop ends even if the box is still too
        // high.
        float availableHeight = Canvas.Height - node.LocalPosition.Y, size = preferredFontSize;
        while (size > SmallestFontSize && panelRect.Size.Y > availableHeight) LayOut(size = MathF.Max(size - FontSizeStep, SmallestFontSize));
    }

    void LayOut(float fontSize)
    {
        var language = LocManager.main.activeLanguage;
        // Font and size come before the weight, which is chosen from the text mesh, and the tag
        // conversions below need the font's name and the weight.
        textMesh.font = language.modernFontAsset;
        textMesh.size = fontSize;
        textMesh.weight = FontStrokeUtility.GetClosestFontStroke(textMesh, ModernSettings.viewportStrokeWidth).fontWeight;
        text = TextEffectUtility.ConvertTags(LocManager.main.FinalLocStringFixes(inputText), textMesh.font.Name);
        text = TextMeshUtility.ConvertBoldTagToWeight(text, textMesh.weight, 2);
        textMesh.text = text;

        var safeMargin = UIUtility.GetSafeAreaAsMargin();
        float lineHeight = TextMeshUtility.CalculateLineHeight(textMesh.font, fontSize);
        float x = panelPadding.X * lineHeight, y = panelPadding.Y * lineHeight * language.modernDialogSpacing;
        // The width shrinks with the font, so lines keep about the same number of characters: 800
        // units at base size 40 become 600 at size 30. The larger side margin is subtracted twice
        // to keep a centred box clear on both sides.
        float width = MathF.Min(preferredWidth * fontSize / baseFontSize, Canvas.Width - 2 * MathF.Max(safeMargin.X, safeMargin.Z));
        rectTransform.SetSize(new Vector2(width, rectTransform.Size.Y));
        textMesh.margin = new Vector4(x, y, x, y);
        // The margin is set first because this height has to include the padding, which
        // AlignWithButtons subtracts again.
        textRect.SetSize(new Vector2(width, textMesh.GetPreferredSize(width: width).Y));
        // The bounds and line count read below must belong to the new text and size.
        textMesh.Rebuild();
        // The panel hugs the drawn text, which can be narrower than the width available for
        // wrapping.
        panelRect.SetSize(new Vector2(2 * x + textMesh.DrawnBounds.Width, textRect.Size.Y));
        if (!usingViewportPosition) AlignWithButtons(safeMargin.W, y);
    }

    /// <summary>Centres the last line vertically on the buttons at the lower edge.</summary>
    void AlignWithButtons(float safeBottom, float padding)
    {
        float lowest = MathF.Max(safeBottom, OverlayUtility.GetMargin());
        // Empty text can have no lines; at least 1 avoids a division by zero.
        float lines = MathF.Max(textMesh.Layout.Lines.Count, 1);
        // Height the box would have with a single line: 200 high with padding 10 and three lines
        // gives 20 + 180 / 3 = 80.
        float singleLineHeight = 2 * padding + (textRect.Size.Y - 2 * padding) / lines;
        // With symbols of size 100 and a single line of 80, the box rises by 10 to share their
        // centre. A line taller than the symbols would give a negative shift, so the box stays at
        // the lowest position.
        float bottom = MathF.Max(lowest, lowest + (ModernSettings.symbolFontSize - singleLineHeight) / 2);
        // On a narrow screen, where it would overlap the buttons, the box is placed above them.
        rectTransform.anchoredPosition = new Vector2(0, MathF.Max(bottom, OverlayUtility.GetCornerButtonsTop(panelRect.Size.X / Canvas.Height) * Canvas.Height));
    }

    // ---- position

    public void SetViewportPosition(Vector2 position)
    {
        var canvasPosition = position * Canvas.Size;
        node.LocalPosition = new Vector3(MathF.Floor(canvasPosition.X), MathF.Floor(canvasPosition.Y), 0);
        // Set before the layout, which would otherwise move the box back to the buttons.
        usingViewportPosition = true;
        UpdateTextMesh();
    }

    public void SetViewportMaxWidth(float factor)
    {
        preferredWidth = factor * Canvas.Width;
        UpdateTextMesh();
    }

    // ---- fading

    public void SetVisible(bool state, bool immediate)
    {
        // Empty text is not shown. The test happens at the time of this call, so SetText has to
        // come first.
        bool shouldShow = state && text != "";
        // Report the fade from now on, not only from the next frame.
        if (shouldShow != show) lastOpacity = -1;
        show = shouldShow;
    }

    public void SetFadeSpeed(float speed) => fadeSpeed = speed;
    public WaitForCaption WaitUntilReady(float extraTime) => new(this, extraTime);

    protected override void Update()
    {
        lastOpacity = opacity;
        opacity = Motion.MoveTowards(opacity, show ? 1 : 0, Clock.Delta * fadeSpeed);
        canvasGroup.alpha = opacity;
        // The layer is counted when the opacity crosses 0, not in SetVisible, so it stays present
        // until the fade-out has ended.
        if (opacity > 0 && lastOpacity == 0) Layer.Increment(Layer.Subtitles);
        if (opacity == 0 && lastOpacity > 0) Layer.Decrement(Layer.Subtitles);
        // Must precede the next line, since CanPress reads the flag set here.
        TrackPressStart();
        canvasGroup.blocksHits = CanPress;
    }

    // ---- pressing the caption

    bool CanPress => havePressHandler && IsVisible && !currentPressStartedOutsideCaption && (PressActionEnabled || Subtitler.main.ForceEnablePressAction);

    public void SetPointerPressHandler(Action action)
    {
        onPointerPress = action;
        havePressHandler = true;
    }

    /// <summary>Enlarges the pressable area on every side, by fractions of the screen.</summary>
    public void SetPointerPressPadding(Vector2 padding)
    {
        var canvasPadding = padding * Canvas.Size;
        // Negative margins extend the area outwards: padding (0.1, 0.05) on a canvas of 1600 by
        // 900 adds 160 units left and right and 45 above and below.
        panelImage.hitMargin = new Vector4(-canvasPadding.X, -canvasPadding.Y, -canvasPadding.X, -canvasPadding.Y);
    }

    public void DisableRayTarget() => panelImage.hitByPointer = false;

    void ICanvasDown.CanvasDown(CanvasPointer pointer) => onPointerPress();

    /// <summary>Remembers where a press started: dragging onto the caption from elsewhere must not press it.</summary>
    void TrackPressStart()
    {
        if (PointerDevice.Current is not { } device) return;
        // The flag keeps its value while the button is held, so a drag can't change it. The padded
        // area counts as inside.
        if (device.WasPressedThisFrame) currentPressStartedOutsideCaption = !panelRect.Contains(Canvas.ToCanvas(device.Position), panelImage.hitMargin);
        else if (!device.IsPressed) currentPressStartedOutsideCaption = false;
    }
}
