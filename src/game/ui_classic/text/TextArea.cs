namespace Clv;

/// <summary>
/// A column of text that is typed letter by letter, scrolls, and has links that can be chosen.
/// <see cref="Clear"/> removes the text that is not committed.
/// </summary>
public partial class TextArea : Fragspace
{
    public class Line(int width)
    {
        /// <summary>The typed part of the line, with its tags.</summary>
        public string text = "";
        /// <summary>Name of the link at each column.</summary>
        public readonly string[] attrs = new string[width];
        /// <summary>Length of the text before this line, which shaders receive as _Prelength.</summary>
        public int shift;
        /// <summary>Bits of the effects that its tags activate.</summary>
        public int mask;
    }

    /// <summary>Receives "Follow" when a link is chosen, like all nodes below it. By default the parent node.</summary>
    public Node messages;
    public int queue = -1;
    public TextMeta meta;
    public ScreenTrigger trigger;
    public TextBuffer history = new(), mutable = new();
    public TextPrinter printer;
    /// <summary>Size in columns and lines.</summary>
    public int width = 40, height = 10;
    /// <summary>Size of a glyph's cell, in pixels.</summary>
    public Vector2 glyph;
    /// <summary>Size on the screen, as a fraction of it.</summary>
    public Vector2 size;

    public Line line;
    public List<Line> lines = [];
    /// <summary>Where typing continues, and where the committed text ends.</summary>
    public Caret caret, marker;
    /// <summary>Column at which the next text begins.</summary>
    public int offset;
    /// <summary>Number of lines that the view has reached. <see cref="Clear"/> keeps it, so that the view does not scroll back.</summary>
    public int extent;
    /// <summary>Whether the text must be wrapped again.</summary>
    public bool reflow;
    public bool goToEndAfterReflow;
    bool reprint, isLineOutdated;
    /// <summary>The committed part of the line in which the committed text ends.</summary>
    string tail = "";

    public bool busy => !printer.complete;
    int last => lines.Count - 1;

    protected override void Create()
    {
        quantized = true;
        var mesh = node.GetOrAdd<BitmapText>();
        (mesh.anchor, mesh.align) = (Anchor.LowerLeft, Align.Left);
        meta = node.GetOrAdd<TextMeta>();
        trigger = node.GetOrAdd<ScreenTrigger>();
        Measure();
        size = new Vector2(width, 1) * glyph * frag;
        Empty();
    }

    protected override void OnDestroyed() => Gamepad.Remove(this);

    public void OnTextResize()
    {
        // The text component may call this while it is being created.
        if (meta == null) return;
        Measure();
        reflow = true;
    }

    void Measure()
    {
        meta.mesh.cell = default;
        meta.mesh.cell = glyph = meta.GetCharSize("");
    }

    // ---- text

    /// <summary>Removes all text, including what was committed.</summary>
    public void Empty()
    {
        extent = 1;
        offset = 0;
        scroll = 1 - height;
        scroll_f = scroll;
        scroll_v = 0;
        tail = "";
        bottom = false;
        reprint = true;
        caret = marker = default;
        cursor = Caret.nil;
        history = new TextBuffer();
        mutable = new TextBuffer();
        printer = new TextPrinter(mutable) { peek = printer?.peek };
        line = new Line(width);
        lines = [line];
        links.Clear();
        linkup.Clear();
        link = selected = null;
    }

    /// <summary>Adds text that is typed letter by letter.</summary>
    public void Queue(string text) => AppendText(new TextBuffer(text), "QUEUE");

    /// <summary>Adds text that appears at once.</summary>
    public void Write(string text)
    {
        AppendText(new TextBuffer(text), "WRITE");
        PrintAll();
        extent = Math.Max(extent, lines.Count);
        scroll = extent - height;
        if (Gamepad.Live(this)) SelectFirstVisible();
    }

    void AppendText(TextBuffer text, string mode)
    {
        offset = text.Wrap(width, offset);
        meta.UpdateColors(text.Serialize());
        mutable.Append(text);
        printer.complete = false;
        DebugBuffer(text, mode);
    }

    /// <summary>Keeps the current text, so that <see cref="Clear"/> no longer removes it.</summary>
    public void Commit()
    {
        DebugManager.Log("COMMIT\t", DebugMask.Text);
        history.Append(mutable);
        mutable.Clear();
        printer.Reset();
        tail = line.text;
        marker = new Caret(caret.x, last);
    }

    /// <summary>Removes the text that was not committed. The view does not scroll back.</summary>
    public void Clear()
    {
        DebugManager.Log("CLEAR\t", DebugMask.Text);
        mutable.Clear();
        printer.Reset();
        lines.RemoveRange(marker.y + 1, last - marker.y);
        line = lines[marker.y];
        line.text = tail;
        line.attrs.AsSpan(Math.Min(marker.x, line.attrs.Length)).Clear();
        caret = marker;
        offset = marker.x;
        link = null;
        attr_active = attr_pending = null;
        links.RemoveAll(l => l.start.y > marker.y || l.start.y == marker.y && l.start.x >= marker.x);
        linkup.Clear();
        foreach (var kept in links) linkup[kept.attr] = kept;
        if (!links.Contains(selected)) Select(null);
        reprint = true;
    }

    /// <summary>Wraps all text to the current width. Typing continues where it was.</summary>
    public void Reflow()
    {
        var (committed, uncommitted, previousPrinter, wasAtBottom, previousScroll, selectedAttr) = (history, mutable, printer, bottom, scroll, selected?.attr);
        Empty();
        mutable = committed;
        printer = new TextPrinter(committed);
        offset = committed.Wrap(width);
        PrintAll();
        mutable = new TextBuffer();
        history = committed;
        tail = line.text;
        marker = new Caret(caret.x, last);

        (mutable, printer) = (uncommitted, previousPrinter);
        offset = uncommitted.Wrap(width, offset);
        previousPrinter.Reflow(PlaceLetter);
        UpdateLineText();
        newline = false;
        extent = lines.Count;
        bottom = wasAtBottom;
        scroll = wasAtBottom || goToEndAfterReflow || extent <= height ? extent - height : previousScroll;
        scroll_f = scroll;
        if (selectedAttr != null) Select(linkup.GetValueOrDefault(selectedAttr));
        DebugManager.Log($"REFLOW\t({history.length + mutable.length} tokens)", DebugMask.Text);
    }

    // ---- printing

    void PrintAll()
    {
        do PrintLetter();
        while (!printer.complete);
        UpdateLineText();
    }

    /// <summary>Types a letter together with the marks on it.</summary>
    void PrintLetter()
    {
        PlaceLetter(printer.Next());
        float wait = printer.wait;
        while (printer.HasMoreMarks) PlaceLetter(printer.Next());
        printer.wait = wait;
    }

    /// <summary>Adds a letter that was printed to its line and link.</summary>
    void PlaceLetter(char c)
    {
        reprint = true;
        if (link?.attr != printer.attr || c == TextPrinter.empty) CloseLink();
        if (c == TextPrinter.empty) return;
        if (link == null && printer.attr != null) link = new Link(this, printer.attr, c == TextPrinter.newline);
        isLineOutdated = true;
        if (c == TextPrinter.newline)
        {
            Newline();
            return;
        }
        if (printer.tag) line.mask = meta.ToMask(printer.tags);
        if (printer.combiner) return;
        int columns = TextBuffer.Token.GetColumns(c);
        link?.CoverColumns(columns);
        caret.x += columns;
    }

    void Newline()
    {
        UpdateLineText();
        line.mask = meta.ToMask(line.text);
        line = new Line(width) { shift = line.shift + meta.Interpolate(Interpolate(line.text)).Length + 1 };
        lines.Add(line);
        extent = Math.Max(extent, lines.Count);
        caret.Newline();
        newline = true;
    }

    /// <summary>Done once for many letters, because they may be typed within one frame.</summary>
    void UpdateLineText()
    {
        if (!isLineOutdated) return;
        isLineOutdated = false;
        line.text = last == marker.y ? tail + printer.line : printer.line;
    }

    public static void DebugBuffer(TextBuffer buffer, string mode) => buffer.DebugConsole(mode + " ");

    // ---- effects

    public int SetEffects(int mask) => meta.SetEffects(mask);
    public int SetEffects(IEnumerable<string> tags) => meta.SetEffects(tags);
    public int SetEffects(string source) => meta.SetEffects(source);
}
