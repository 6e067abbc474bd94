namespace Clv.UI.Modern;

/// <summary>Shows the fields of a form as rows from top to bottom, and keeps rows and fields in sync.</summary>
public class MenuPage : Behaviour
{
    /// <summary>In canvas units. Up to this width, pages ignore the maximum width that their form sets.</summary>
    const float narrow = 800;

    /// <summary>Left, top, right, bottom. The rows apply it as margins of their texts.</summary>
    public Vector4 padding;
    public Action onElementsReady = () => { }, onRefreshLayout = () => { }, onRefreshState = () => { }, onPreferredSize = () => { };
    public Form form;
    public Rectangle rectTransform;
    public readonly List<MenuElement> elements = [];
    /// <summary>Available space for the rows. Where the container is unlimited, the canvas is the limit.</summary>
    public Vector2 layoutSize;
    /// <summary>Returns the maximum width of a row, including margins.</summary>
    public Func<float> getWindowWidth;
    /// <summary>0 on an axis: unlimited.</summary>
    public Vector2 containerSize;
    public Vector2 preferredSize;
    public FontAsset fontAsset;
    public int baseFontWeight = 400;
    public float fontSize, lineHeight;
    public bool isInteractable = true;
    /// <summary>Distributes remaining height among the flexible spaces.</summary>
    public bool useFlexibleSpace;
    bool initialized, queueRefreshLayout, queueRefreshState;

    protected override void Create() => Initialize();

    public void Initialize()
    {
        if (initialized) return;
        initialized = true;
        rectTransform = Get<Rectangle>();
        MeasureRoom();
        fontSize = ModernSettings.uiFontSize;
        fontAsset = LocManager.main.OrNull()?.activeLanguage.modernFontAsset ?? ModernSettings.fontAsset;
        MeasureFont();
        QueueRefreshLayout();
    }

    public void QueueRefreshLayout() => queueRefreshLayout = true;
    public void QueueRefreshState() => queueRefreshState = true;
    public void CancelRefreshState() => queueRefreshState = false;

    protected override void Update()
    {
        form?.onUpdate();
        FollowSources();
        if (queueRefreshLayout) RefreshLayout();
        if (queueRefreshState) RefreshState();
    }

    // ---- size and font

    public void SetContainerSize(Vector2 size)
    {
        containerSize = size;
        MeasureRoom();
    }

    public void SetPadding(Vector4 padding)
    {
        this.padding = padding;
        MeasureRoom();
    }

    void MeasureRoom()
    {
        var canvas = UIUtility.GetCanvasSize();
        var whole = new Vector2(containerSize.X > 0 ? containerSize.X : canvas.X, containerSize.Y > 0 ? containerSize.Y : canvas.Y);
        layoutSize = Vector2.Max(whole - new Vector2(padding.X + padding.Z, padding.Y + padding.W), Vector2.Zero);
    }

    public void SetFontAsset(FontAsset font)
    {
        fontAsset = font;
        MeasureFont();
        foreach (var element in elements)
        {
            element.SetFontAsset(font);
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
        foreach (var row in node.Children.ToArray()) row.DestroyNow();
    }

    public void LoadForm(Form form)
    {
        Initialize();
        this.form = form;
        form.onReset = ReloadFields;
        form.onRefreshView = QueueRefreshState;
        form.onSetDeferred = WriteDeferred;
        form.Load();

        ClearElements();
        var fields = form.fields.Where(field => field.isAvailable).ToList();
        for (int i = 0; i < fields.Count; i++) elements.Add(MakeElement(fields[i], i, fields.Count));
        var graphic = elements.Where(element => element.isGraphic).ToList();
        if (graphic.Count > 0) graphic[0].isFirstGraphic = graphic[^1].isLastGraphic = true;

        var font = form.displayOptions.bypassLocFeatures ? ModernSettings.fontAsset : fontAsset;
        foreach (var element in elements)
        {
            element.SetFontAsset(font);
            element.SetFontSize(fontSize);
            element.SetFontWeight(baseFontWeight);
        }
        QueueRefreshLayout();
        onElementsReady();
    }

    MenuElement MakeElement(FormField field, int index, int count)
    {
        // The same form can be loaded repeatedly: subscribe only once.
        field.onLoadInitial -= QueueRefreshState;
        field.onLoadInitial += QueueRefreshState;
        field.onRefreshView -= QueueRefreshState;
        field.onRefreshView += QueueRefreshState;
        string template = MenuUtility.GetElementTemplate(field);
        var row = Templates.Make(template, node);
        row.name = string.IsNullOrEmpty(field.name) ? template : field.name;
        var element = row.Get<MenuElement>();
        element.index = index;
        element.isFirstElement = index == 0;
        element.isLastElement = index == count - 1;
        element.formField = field;
        element.source = field.getSource();
        element.LoadFormField(field);
        return element;
    }

    void FollowSources()
    {
        foreach (var element in elements)
        {
            object source = element.formField.getSource();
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
        QueueRefreshState();
    }

    void WriteDeferred()
    {
        foreach (var element in elements) element.UpdateFormFieldDeferred(true);
    }

    public void RefreshState()
    {
        queueRefreshState = false;
        foreach (var element in elements)
        {
            element.RefreshState();
            if (element.formField.isDynamic) QueueRefreshLayout();
        }
        onRefreshState();
    }

    // ---- layout

    /// <summary>Lays out the rows twice: with the width that they prefer, then with the width that the window allows.</summary>
    public void RefreshLayout()
    {
        queueRefreshLayout = false;
        if (form == null) return;
        var options = form.displayOptions;
        float room = layoutSize.X;
        rectTransform.SetSize(new Vector2(room, 0));

        float widest = 0, chosen = 0;
        foreach (var element in elements)
        {
            float width = element.GetPreferredWidth();
            widest = MathF.Max(widest, width);
            if (element.formField.displayOptions.useAsPreferredWidth) chosen = width;
        }
        // A narrow window needs its whole width.
        float most = options.containerMaxWidth > 0 && room > narrow ? options.containerMaxWidth * room : getWindowWidth?.Invoke() ?? room;
        float wish = MathF.Min(chosen != 0 ? chosen : widest, most);
        float first = options.containerFixedWidth > 0 ? options.containerFixedWidth * room : wish;
        rectTransform.SetSize(new Vector2(first, 0));

        foreach (var element in elements) element.RefreshLayout();
        float height = Stack();
        if (useFlexibleSpace && containerSize.Y > height)
        {
            Distribute(containerSize.Y - height);
            height = Stack();
        }

        preferredSize = new Vector2(MathF.Min(elements.Count == 0 ? 0 : elements.Max(element => element.preferredSize.X), wish), height);
        onPreferredSize();
        float final = preferredSize.X;
        if (options.containerFixedWidth > 0) final = options.containerFixedWidth * room;
        else
        {
            if (options.containerMinWidth > 0) final = MathF.Max(final, options.containerMinWidth * room);
            final = MathF.Min(final, most);
        }
        rectTransform.SetSize(new Vector2(final, preferredSize.Y));
        foreach (var element in elements) element.PostRefreshLayout();
        onRefreshLayout();
    }

    /// <summary>Places the rows below each other and returns their total height.</summary>
    float Stack()
    {
        float height = 0;
        foreach (var element in elements)
        {
            element.rectTransform.anchoredPosition = new Vector2(0, -height);
            height += element.rectTransform.Size.Y;
        }
        return height;
    }

    void Distribute(float spare)
    {
        var flexible = elements.OfType<MenuElementSpace>().Where(space => space.isFlexible).ToList();
        float shares = flexible.Sum(space => space.flexibleHeight);
        if (shares <= 0) return;
        foreach (var space in flexible)
        {
            space.weightedFlexibleHeight = space.flexibleHeight / shares;
            space.SetHeight(spare * space.weightedFlexibleHeight);
        }
    }
}
