namespace Clv;

/// <summary>A column of typed text: letters come one by one, what has been read moves up, and links can be chosen.
/// Text is committed once it has been read; what is not can be taken back.</summary>
public partial class TextArea : Fragspace
{
    public class Line(int width)
    {
        /// <summary>As far as it stands, with its tags.</summary>
        public string text = "";
        /// <summary>The link under each column.</summary>
        public readonly string[] attrs = new string[width];
        /// <summary>Letters before it, for shaders that count them.</summary>
        public int shift;
        /// <summary>Effects of its tags.</summary>
        public int mask;
    }

    /// <summary>Hears "Follow" when a link is chosen; otherwise whoever stands around the area.</summary>
    public Node messages;
    public int queue = -1;
    public TextMeta meta;
    public ScreenTrigger trigger;
    public TextBuffer history = new(), mutable = new();
    public TextPrinter printer;
    /// <summary>In columns and lines.</summary>
    public int width = 40, height = 10;
    /// <summary>One letter's cell, in pixels.</summary>
    public Vector2 glyph;
    /// <summary>As it is drawn, in shares of the picture.</summary>
    public Vector2 size;

    public Line line;
    public List<Line> lines = [];
    /// <summary>Where printing goes on, and where the committed text ends.</summary>
    public Caret caret, marker;
    /// <summary>Where a text that is written next begins.</summary>
    public int offset;
    /// <summary>Lines that the view has reached; taking text back leaves it there.</summary>
    public int extent;
    /// <summary>Wraps everything anew with the next frame.</summary>
    public bool reflow;
    public bool goToEndAfterReflow;
    bool reprint, lineStale;
    /// <summary>The committed part of the line on which it ends.</summary>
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
        // The text is dressed before the area knows it.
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

    /// <summary>Forgets everything.</summary>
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

    /// <summary>To be typed out.</summary>
    public void Queue(string text) => Take(new TextBuffer(text), "QUEUE");

    /// <summary>There at once.</summary>
    public void Write(string text)
    {
        Take(new TextBuffer(text), "WRITE");
        PrintAll();
        extent = Math.Max(extent, lines.Count);
        scroll = extent - height;
        if (Gamepad.Live(this)) SelectFirstVisible();
    }

    void Take(TextBuffer text, string mode)
    {
        offset = text.Wrap(width, offset);
        meta.UpdateColors(text.Serialize());
        mutable.Append(text);
        printer.complete = false;
        DebugBuffer(text, mode);
    }

    /// <summary>Keeps what stands.</summary>
    public void Commit()
    {
        DebugManager.Log("COMMIT\t", DebugMask.Text);
        history.Append(mutable);
        mutable.Clear();
        printer.Reset();
        tail = line.text;
        marker = new Caret(caret.x, last);
    }

    /// <summary>Takes back what was not committed. The view stays where it is.</summary>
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

    /// <summary>Wraps everything to the width that holds now. What was being typed goes on where it was.</summary>
    public void Reflow()
    {
        var (committed, open, typing, wasAtBottom, top, chosen) = (history, mutable, printer, bottom, scroll, selected?.attr);
        Empty();
        mutable = committed;
        printer = new TextPrinter(committed);
        offset = committed.Wrap(width);
        PrintAll();
        mutable = new TextBuffer();
        history = committed;
        tail = line.text;
        marker = new Caret(caret.x, last);

        (mutable, printer) = (open, typing);
        offset = open.Wrap(width, offset);
        typing.Reflow(Put);
        Settle();
        newline = false;
        extent = lines.Count;
        bottom = wasAtBottom;
        scroll = wasAtBottom || goToEndAfterReflow || extent <= height ? extent - height : top;
        scroll_f = scroll;
        if (chosen != null) Select(linkup.GetValueOrDefault(chosen));
        DebugManager.Log($"REFLOW\t({history.length + mutable.length} tokens)", DebugMask.Text);
    }

    // ---- printing

    void PrintAll()
    {
        do Print();
        while (!printer.complete);
        Settle();
    }

    /// <summary>One letter with all that lies on it.</summary>
    void Print()
    {
        Put(printer.Next());
        float wait = printer.wait;
        while (printer.continues) Put(printer.Next());
        printer.wait = wait;
    }

    /// <summary>Gives the letter that was printed its place.</summary>
    void Put(char c)
    {
        reprint = true;
        if (link?.attr != printer.attr || c == TextPrinter.empty) CloseLink();
        if (c == TextPrinter.empty) return;
        if (link == null && printer.attr != null) link = new Link(this, printer.attr, c == TextPrinter.newline);
        lineStale = true;
        if (c == TextPrinter.newline)
        {
            Newline();
            return;
        }
        if (printer.tag) line.mask = meta.ToMask(printer.tags);
        if (printer.combiner) return;
        int columns = TextBuffer.Token.Columns(c);
        link?.Record(columns);
        caret.x += columns;
    }

    void Newline()
    {
        Settle();
        line.mask = meta.ToMask(line.text);
        line = new Line(width) { shift = line.shift + meta.Interpolate(Interpolate(line.text)).Length + 1 };
        lines.Add(line);
        extent = Math.Max(extent, lines.Count);
        caret.Newline();
        newline = true;
    }

    /// <summary>Many letters may come before anybody looks.</summary>
    void Settle()
    {
        if (!lineStale) return;
        lineStale = false;
        line.text = last == marker.y ? tail + printer.line : printer.line;
    }

    public static void DebugBuffer(TextBuffer buffer, string mode) => buffer.DebugConsole(mode + " ");

    // ---- how it looks, once for all that stands

    public int SetEffects(int mask) => meta.SetEffects(mask);
    public int SetEffects(IEnumerable<string> tags) => meta.SetEffects(tags);
    public int SetEffects(string source) => meta.SetEffects(source);
}
