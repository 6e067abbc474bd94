namespace Clv.UI.Modern;

/// <summary>One row of a page. It determines its size, shows a form field, and writes the player's changes back to it.</summary>
public abstract class MenuElement : Behaviour
{
    public int index;
    public bool isFirstElement, isLastElement;
    /// <summary>Whether this is the first or last row, not counting spaces.</summary>
    public bool isFirstGraphic, isLastGraphic;
    /// <summary>The row's button sets its tint, which rows can copy to their texts.</summary>
    protected Renderer canvasRenderer;
    protected Button button;
    public Rectangle rectTransform;
    public MenuPage menuPage;
    public FormField formField;
    /// <summary>Last result of <see cref="FormField.getSource"/>.</summary>
    public object source;
    public Vector2 preferredSize;

    protected DisplayOptions options => formField.displayOptions;
    protected FontAsset fontAsset => menuPage.fontAsset;
    protected float fontSize => menuPage.fontSize;
    protected float verticalSpacing => LocManager.main.activeLanguage.modernMenuSpacing;
    protected bool isRightToLeftLanguage => LocManager.main.isRightToLeftLanguage;

    protected override void Create()
    {
        rectTransform = Get<Rectangle>();
        canvasRenderer = Get<Renderer>();
        button = Get<Button>();
        menuPage = node.Parent.Get<MenuPage>();
        if (button == null) return;
        button.Clicked += OnClicked;
        button.Entered += PlayHoverSound;
    }

    // ---- overridden by each kind of row

    /// <summary>Lays out the row for the page's width and sets its height.</summary>
    public abstract void RefreshLayout();
    public abstract float GetPreferredWidth();
    public abstract void SetFontAsset(FontAsset font);
    public abstract void SetFontWeight(int weight);
    public abstract void SetFontSize(float size);
    public abstract void LoadFormField(FormField field);
    public virtual bool isGraphic => true;
    public virtual void SetInteractiveState(bool state) => SetButton(state && formField.isInteractable);
    public virtual void RefreshState() { }
    public virtual void UpdateFormField() { }
    public virtual void PostRefreshLayout() { }
    protected virtual void OnClicked() { }
    /// <summary>Selects another option or changes a number: -1 for left, 1 for right. Returns false for other rows.</summary>
    public virtual bool ChangeValue(int direction) => false;

    /// <summary>Writes the displayed value to the field. Deferred fields are only written with <paramref name="updateNow"/>, when the form is saved.</summary>
    public void UpdateFormFieldDeferred(bool updateNow)
    {
        if (updateNow || !menuPage.form.isDeferred && !formField.isDeferred) UpdateFormField();
    }

    // ---- pointer

    protected static void PlayHoverSound()
    {
        if (Cursor.enabled) AudioManager.PlayHoverSound();
    }

    protected void SetButton(bool interactable)
    {
        if (button != null) button.interactable = interactable;
    }

    protected void RefreshButton() => SetButton(formField.isInteractable && menuPage.isInteractable);

    /// <summary>Returns the horizontal position of the pointer within a rectangle, from 0 to 1.</summary>
    protected static float GetPointerFraction(Rectangle rectangle)
    {
        if (Pointer.current is not { } device) return 0;
        var localPosition = rectangle.node.PointToLocal(new Vector3(Canvas.ToCanvas(device.Position), 0));
        return Math.Clamp((localPosition.X - rectangle.Rect.X) / rectangle.Rect.Width, 0, 1);
    }

    // ---- text

    /// <summary>Applies the field's filter, which changes capitalisation and only fits English. German nouns, for example, keep their capitals.</summary>
    protected string ApplyTextFilter(string text) =>
        string.IsNullOrEmpty(options.textFilter) || LocManager.main.NotEnglish ? text : TextUtils.ApplyFilterByName(options.textFilter, text);
    protected string ApplyTextStyle(string text) => string.IsNullOrEmpty(options.textStyle) ? text : $"<style={options.textStyle}>{text}</style>";
    protected string ApplyFinalLocStringFixes(string text) => options.bypassLocFeatures ? text : LocManager.main.FinalLocStringFixes(text ?? "");

    protected void ApplyLocSettings(SdfText text, bool keepHorizontalAlignment)
    {
        if (!options.leftToRightTextRequired && !options.bypassLocFeatures) LocManager.main.ApplyLocModernTextSettings(text, keepHorizontalAlignment);
    }

    protected static int SelectFontWeight(SdfText text) => FontStrokeUtility.GetClosestFontStroke(text, ModernSettings.viewportStrokeWidth).fontWeight;

    protected static void ApplyDebugLocData(SdfText text, Message message)
    {
        if (!DebugManager.Debug) return;
        text.node.GetOrAdd<DebugLocData>().locString = new StringToLocalize(message.us, message.tid);
        text.hitByPointer = true;
    }

    // ---- margins

    protected Vector4 GetParentMargin() => new(
        menuPage.padding.X, isFirstGraphic ? menuPage.padding.Y : 0,
        menuPage.padding.Z, isLastGraphic ? menuPage.padding.W : 0);

    /// <summary>Adds space between the rows for languages with tall glyphs.</summary>
    protected Vector4 ApplyLocMargins(Vector4 margin)
    {
        if (!isFirstGraphic) margin.Y *= verticalSpacing;
        if (!isLastGraphic) margin.W *= verticalSpacing;
        return margin;
    }

    /// <summary>Scales a margin of the template, but keeps at least <paramref name="parentMargin"/>.</summary>
    protected Vector4 CalculateMargin(Vector4 templateMargin, Vector4 parentMargin) => ApplyLocMargins(Vector4.Max(templateMargin * ModernSettings.uiScale, parentMargin));

    public void SetHeight(float height) => rectTransform.SetSize(new Vector2(rectTransform.Size.X, height));
    protected static void SetHeight(SdfText text, float height)
    {
        var rectangle = text.Get<Rectangle>();
        rectangle.SetSize(new Vector2(rectangle.Size.X, height));
    }
}
