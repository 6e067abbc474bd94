using System.Diagnostics;

namespace Clv;

/// <summary>The debug overlay: the state of the running game at the bottom of the screen, and the log above it.</summary>
public partial class DebugInfo : VexelBehavior
{
    const int SampleCount = 60;
    const float TextSize = 20;

    public static DebugInfo main;
    /// <summary>Kept when the scene changes.</summary>
    public static bool visible;
    /// <summary>An additional message, shown until it is replaced.</summary>
    public static string message = "";

    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly int[] usSamples = new int[SampleCount];
    int usIdx;
    float tapCount;
    DebugRect safeAreaRect;
    ViewboxDebug frames;

    /// <summary>Returns the debug overlay of the scene, and creates it on first use.</summary>
    public static DebugInfo Get()
        => main.Exists() ? main : new Node("DebugInfo", DebugUtility.GetDebugCanvas().node.Find("Region")).Add<DebugInfo>();

    protected override void Create()
    {
        main = this;
        node.Add(new Rectangle { anchorMin = Vector2.Zero, anchorMax = Vector2.One, pivot = Vector2.Zero });
        SetSafeMargins();
        UpdateVisibility();
    }

    public void Toggle()
    {
        visible = !visible;
        UpdateVisibility();
        node.SiblingIndex = 0;
    }

    public void SetVisible(bool state)
    {
        visible = state;
        UpdateVisibility();
    }

    void UpdateVisibility()
    {
        safeAreaRect.visible = visible;
        if (frames.Exists()) frames.node.IsActive = visible;
        foreach (var row in rows) row.Line = "";
    }

    /// <summary>Fits the overlay into the safe area of the display, away from the screen's edges, and creates a frame that shows the safe area.</summary>
    public void SetSafeMargins()
    {
        safeAreaRect = DebugUtility.InstantiateDebugRect("SafeArea");
        safeAreaRect.color = new Colour(1, 0.92156863f, 0.015686275f, 0.25f);
        safeAreaRect.UpdateFromReference(UIUtility.GetSafeArea());
        safeAreaRect.showInfo = safeAreaRect.visible = false;
        var area = UIUtility.GetSafeAreaWithMinMargin(UISettings.screenMargin);
        Get<Rectangle>().sizeDelta = area.Size - UIUtility.GetCanvasSize();
        Get<Rectangle>().anchoredPosition = area.Min;
    }

    protected override void LateUpdate()
    {
        MeasureFrameTime();
        if (visible) UpdateLines();
    }

    void MeasureFrameTime()
    {
        usSamples[usIdx] = (int)watch.Elapsed.TotalMicroseconds;
        usIdx = (usIdx + 1) % SampleCount;
        watch.Restart();
    }

    /// <summary>Samples that have not been measured yet count as 0.</summary>
    float fps => 1000000f / Math.Max(usSamples.Sum() / SampleCount, 1);

    // ---- one text for each line, so that only changed lines are laid out again

    sealed class Row(SdfText text, Rectangle rectangle)
    {
        public readonly Rectangle Rectangle = rectangle;
        public bool IsUsed;
        public float Height { get; private set; }

        public string Line
        {
            get => text.text;
            set
            {
                text.text = value;
                Height = value == "" ? TextSize : text.GetPreferredSize().Y;
            }
        }
    }

    readonly List<Row> rows = [];

    void UpdateLines()
    {
        if (!frames.Exists() && Viewbox.main.Exists()) frames = ViewboxDebug.CreateFor(Viewbox.main);
        var lines = GetLines().ToArray();
        var assignedRows = new Row[lines.Length];
        foreach (var row in rows) row.IsUsed = false;
        for (int i = 0; i < lines.Length; i++) assignedRows[i] = MarkUsed(rows.Find(row => !row.IsUsed && row.Line == lines[i]));

        float y = 0, availableHeight = Get<Rectangle>().Size.Y;
        for (int i = 0; i < lines.Length && y < availableHeight; i++)
        {
            if (assignedRows[i] == null)
            {
                assignedRows[i] = MarkUsed(rows.Find(row => !row.IsUsed) ?? AddRow());
                assignedRows[i].Line = lines[i];
            }
            assignedRows[i].Rectangle.anchoredPosition = new Vector2(0, y);
            y += assignedRows[i].Height;
        }
        foreach (var row in rows)
            if (!row.IsUsed) row.Line = "";
    }

    static Row MarkUsed(Row row)
    {
        if (row != null) row.IsUsed = true;
        return row;
    }

    Row AddRow()
    {
        var lineNode = new Node("Line", node);
        var rectangle = lineNode.Add(new Rectangle { anchorMin = Vector2.Zero, anchorMax = new Vector2(1, 0), pivot = Vector2.Zero, sizeDelta = Vector2.Zero }) as Rectangle;
        var text = lineNode.Add(new SdfText { size = TextSize, wraps = false, alignVertical = AlignVertical.Bottom }) as SdfText;
        var row = new Row(text, rectangle);
        rows.Add(row);
        return row;
    }
}
