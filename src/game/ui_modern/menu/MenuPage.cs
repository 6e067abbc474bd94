/*
 * Builds one row per available field of a form, stacks the rows and sizes itself to them. LoadForm
 * creates the rows and connects the form's callbacks; later changes only set flags, which Update
 * turns into one RefreshLayout or RefreshState per frame. Layout runs in passes: preferred widths,
 * row heights at a first width, optional flexible spaces, then the final width. Initialize must
 * come before loading, so LoadForm calls it itself.
 */
namespace Clv.UI.Modern;

/// <summary>Shows the fields of a form as rows from top to bottom, and keeps rows and fields in sync.</summary>
public class MenuPage : Behaviour
{
    /// <summary>In canvas units. Up to this width, pages ignore the maximum width that their form sets.</summary>
    const float NarrowWidth = 800;

    /// <summary>Left, top, right, bottom. The rows apply it as margins of their texts.</summary>
    public Vector4 padding;
    /// <summary>
    /// Empty defaults let the page invoke these without null checks.
    /// </summary>
    public Action onElementsReady = () => { }, onRefreshLayout = () => { }, onRefreshState = () => { }, onPreferredSize = () => { };
    public Form form;
    public Rectangle rectTransform;
    public readonly List<MenuElement> elements = [];
    /// <summary>Available space for the rows. Where the container is unlimited, the canvas is the limit.</summary>
    public Vector2 layoutSize;
    /// <summary>Returns the width that is available to the window.</summary>
    public Func<float> getWindowWidth;
    /// <summary>Size of the container. 0 on an axis: unlimited.</summary>
    public Vector2 containerSize;
    public Vector2 preferredSize;
    public FontAsset fontAsset;
    public int baseFontWeight = 400;
    public float fontSize, lineHeight;
    public bool isInteractable = true;
    /// <summary>Whether the remaining height is distributed among the flexible spaces.</summary>
    public bool useFlexibleSpace;
    bool initialized, queueRefreshLayout, queueRefreshState;

    protected override void Create() => Initialize();

    public void Initialize()
    {
        // Both Create and LoadForm call this, so a form can be loaded before Create has run. The
        // first call does the work.
        if (initialized) return;
        initialized = true;
        rectTransform = Get<Rectangle>();
        UpdateLayoutSize();
        fontSize = ModernSettings.uiFontSize;
        fontAsset = LocManager.main.OrNull()?.activeLanguage.modernFontAsset ?? ModernSettings.fontAsset;
        MeasureFont();
        QueueRefreshLayout();
    }

    public void QueueRefreshLayout() => queueRefreshLayout = true;
    public void QueueRefreshState() => queueRefreshState = true;
    public void CancelRefreshState() => queueRefreshState = false;

    /// <summary>
    /// The order matters: the form's update and changed sources can queue a layout that still runs
    /// in this frame. A layout that RefreshState queues for a dynamic field waits for the next one.
    /// </summary>
    protected override void Update()
    {
        form?.onUpdate();
        ReloadChangedSources();
        if (queueRefreshLayout) RefreshLayout();
        if (queueRefreshState) RefreshState();
    }

    // ---- size and font

    public void SetContainerSize(Vector2 size)
    {
        containerSize = size;
        UpdateLayoutSize();
    }

    public void SetPadding(Vector4 padding)
    {
        this.padding = padding;
        UpdateLayoutSize();
    }

    void UpdateLayoutSize()
    {
        var canvas = UIUtility.GetCanvasSize();
        var fullSize = new Vector2(containerSize.X > 0 ? containerSize.X : canvas.X, containerSize.Y > 0 ? containerSize.Y : canvas.Y);
        // With a canvas of 1000 x 600, a container of 0 x 400 and padding of 20 on each side, this
        // gives 960 x 360. Padding larger than the container gives 0, not a negative size.
        layoutSize = Vector2.Max(fullSize - new Vector2(padding.X + padding.Z, padding.Y + padding.W), Vector2.Zero);
    }

    public void SetFontAsset(FontAsset font)
    {
        fontAsset = font;
        MeasureFont();
        foreach (var element in elements)
        {
            element.SetFontAsset(font);
            // MeasureFont may have chosen another weight for the new font, so the rows need it
            // again.
            element.SetFontWeight(baseFontWeight);
        }
        QueueRefreshLayout();
    }

    public void SetFontSize(float size)
    {
        fontSize = size;
        MeasureFont();
        foreach (var element in elements)
        {
            element.SetFontSize(size);
            element.SetFontWeight(baseFontWeight);
        }
        QueueRefreshLayout();
    }

    void MeasureFont()
    {
        // Weight and line height depend on both font and size, so this runs after either changes.
        baseFontWeight = FontStrokeUtility.GetClosestFontStroke(fontAsset, fontSize, ModernSettings.viewportStrokeWidth).fontWeight;
        lineHeight = TextMeshUtility.CalculateLineHeight(fontAsset, fontSize);
    }

    public void SetInteractiveState(bool state)
    {
        isInteractable = state;
        foreach (var element in elements) element.SetInteractiveState(state);
    }

    // ---- form

    public void Reload() => LoadForm(form);

    public void ClearForm()
    {
        form = null;
        ClearElements();
    }

    void ClearElements()
    {
        elements.Clear();
        // Iterates over a copy, because destroying a row changes the list of children.
        foreach (var row in node.Children.ToArray()) row.DestroyNow();
    }

    public void LoadForm(Form form)
    {
        Initialize();
        this.form = form;
        // Assigned, not added, so these callbacks go to the page that loaded the form last.
        form.onReset = ReloadFields;
        form.onRefreshView = QueueRefreshState;
        form.onSetDeferred = WriteDeferredFields;
        form.Load();

        ClearElements();
        // Filtered after Load. Unavailable fields get no row and do not count for index,
        // isFirstElement and isLastElement.
        var fields = form.fields.Where(field => field.isAvailable).ToList();
        for (int i = 0; i < fields.Count; i++) elements.Add(CreateElement(fields[i], i, fields.Count));
        var graphicElements = elements.Where(element => element.isGraphic).ToList();
        // Spaces are not graphic and are skipped here, so a space at the top does not count as the
        // first visible row. A single graphic row gets both flags.
        if (graphicElements.Count > 0) graphicElements[0].isFirstGraphic = graphicElements[^1].isLastGraphic = true;

        var font = form.displayOptions.bypassLocFeatures ? ModernSettings.fontAsset : fontAsset;
        foreach (var element in elements)
        {
            element.SetFontAsset(font);
            element.SetFontSize(fontSize);
            element.SetFontWeight(baseFontWeight);
        }
        QueueRefreshLayout();
        // The rows exist at this point, but their layout is only queued.
        onElementsReady();
    }

    MenuElement CreateElement(FormField field, int index, int count)
    {
        // The same form can be loaded repeatedly: subscribe only once.
        field.onLoadInitial -= QueueRefreshState;
        field.onLoadInitial += QueueRefreshState;
        field.onRefreshView -= QueueRefreshState;
        field.onRefreshView += QueueRefreshState;
        string template = MenuUtility.GetElementTemplate(field);
        var row = Templates.Create(template, node);
        row.name = string.IsNullOrEmpty(field.name) ? template : field.name;
        var element = row.Get<MenuElement>();
        element.index = index;
        element.isFirstElement = index == 0;
        element.isLastElement = index == count - 1;
        // Must be set before LoadFormField, because rows read their field through formField and
        // not through the parameter.
        element.formField = field;
        element.source = field.getSource();
        element.LoadFormField(field);
        return element;
    }

    void ReloadChangedSources()
    {
        foreach (var element in elements)
        {
            object source = element.formField.getSource();
            // Compares with the source remembered at the last load, so a row reloads only when it
            // differs. The static Equals accepts null on either side.
            if (Equals(source, element.source)) continue;
            element.source = source;
            element.formField.StoreInitial();
            element.LoadFormField(element.formField);
            QueueRefreshLayout();
        }
    }

    void ReloadFields()
    {
        foreach (var element in elements) element.LoadFormField(element.formField);
        // Loading does not update everything a row shows, for instance the position of a slider;
        // RefreshState does.
        QueueRefreshState();
    }

    void WriteDeferredFields()
    {
        // Passes true, whereas rows pass false when the user changes them.
        foreach (var element in elements) element.UpdateFormFieldDeferred(true);
    }

    public void RefreshState()
    {
        // Cleared before the loop, so a request made during the refresh survives until the next
        // frame.
        queueRefreshState = false;
        foreach (var element in elements)
        {
            element.RefreshState();
            if (element.formField.isDynamic) QueueRefreshLayout();
        }
        onRefreshState();
    }

    // ---- layout

    /// <summary>Lays out the rows with the width that they prefer, then adapts them to the final width of the page.</summary>
    public void RefreshLayout()
    {
        queueRefreshLayout = false;
        // Without a form the request is dropped; LoadForm queues a new one.
        if (form == null) return;
        var options = form.displayOptions;
        float availableWidth = layoutSize.X;
        // Rows are first measured with the whole available width.
        rectTransform.SetSize(new Vector2(availableWidth, 0));

        float widest = 0, referenceWidth = 0;
        foreach (var element in elements)
        {
            float width = element.GetPreferredWidth();
            widest = MathF.Max(widest, width);
            // If several rows are marked, the last one counts. A reference width of 0 means none,
            // and the widest row decides.
            if (element.formField.displayOptions.useAsPreferredWidth) referenceWidth = width;
        }
        // A narrow window needs its whole width.
        float maxWidth = options.containerMaxWidth > 0 && availableWidth > NarrowWidth ? options.containerMaxWidth * availableWidth : getWindowWidth?.Invoke() ?? availableWidth;
        // With 1000 available and containerMaxWidth 0.5, the limit is 500, so a widest row of 620
        // gives 500. With 700 available, that share is ignored.
        float preferredWidth = MathF.Min(referenceWidth != 0 ? referenceWidth : widest, maxWidth);
        float initialWidth = options.containerFixedWidth > 0 ? options.containerFixedWidth * availableWidth : preferredWidth;
        // Rows wrap at this width, which determines their heights, so it must be set before they
        // are laid out.
        rectTransform.SetSize(new Vector2(initialWidth, 0));

        foreach (var element in elements) element.RefreshLayout();
        float height = StackElements();
        if (useFlexibleSpace && containerSize.Y > height)
        {
            DistributeHeight(containerSize.Y - height);
            // The spaces have new heights, so the rows below them have to move.
            height = StackElements();
        }

        // Wrapped rows can turn out narrower than they asked for, so the page shrinks to the
        // widest result. Max would throw on an empty list, hence the check.
        preferredSize = new Vector2(MathF.Min(elements.Count == 0 ? 0 : elements.Max(element => element.preferredSize.X), preferredWidth), height);
        onPreferredSize();
        float finalWidth = preferredSize.X;
        // A fixed width overrides minimum and maximum. Otherwise the maximum is applied last and
        // wins: with 1000 available, a minimum of 0.6 and a maximum of 0.5 give 500.
        if (options.containerFixedWidth > 0) finalWidth = options.containerFixedWidth * availableWidth;
        else
        {
            if (options.containerMinWidth > 0) finalWidth = MathF.Max(finalWidth, options.containerMinWidth * availableWidth);
            finalWidth = MathF.Min(finalWidth, maxWidth);
        }
        rectTransform.SetSize(new Vector2(finalWidth, preferredSize.Y));
        foreach (var element in elements) element.PostRefreshLayout();
        onRefreshLayout();
    }

    /// <summary>Places the rows below each other and returns their total height.</summary>
    float StackElements()
    {
        float height = 0;
        foreach (var element in elements)
        {
            // Positions go down as negative values: rows of 30 and 20 are placed at 0 and -30, and
            // the total is 50.
            element.rectTransform.anchoredPosition = new Vector2(0, -height);
            height += element.rectTransform.Size.Y;
        }
        return height;
    }

    void DistributeHeight(float extraHeight)
    {
        var flexibleSpaces = elements.OfType<MenuElementSpace>().Where(space => space.isFlexible).ToList();
        float totalWeight = flexibleSpaces.Sum(space => space.flexibleHeight);
        // Without flexible spaces, or with weights that add up to 0, heights stay as they are and
        // nothing is divided by zero.
        if (totalWeight <= 0) return;
        foreach (var space in flexibleSpaces)
        {
            // Weights of 1 and 3 with 200 extra give shares of 0.25 and 0.75, so heights of 50 and
            // 150. They replace the height in lines that RefreshLayout set.
            space.weightedFlexibleHeight = space.flexibleHeight / totalWeight;
            space.SetHeight(extraHeight * space.weightedFlexibleHeight);
        }
    }
}
