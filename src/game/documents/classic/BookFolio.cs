/*
 * Finds the page nodes of a folio, writes text onto them and hands the state of a turn to their
 * materials. Book calls Configure before it sorts its folios, and sets flip while a page turns;
 * BeforeDraw then passes flip and the book's measurements on. AddLeft and AddRight copy a text
 * template to lines of the book's grid, so book, its glyph and its height must be set first. Show,
 * Hide and BeforeDraw share the list of renderers, which is searched anew after writing.
 */
using Clv;
using Ziruvodo.Data;

namespace Ziruvodo.Classic;

public enum BookFolioType { Spread, Cover, Back, First, Last, Blank }

/// <summary>Two facing pages, or a cover.</summary>
public class BookFolio : Fragspace, IComparable<BookFolio>
{
    const float HiddenDistance = 8192;

    public BookFolioType type;
    /// <summary>Maximum random offset of the pages, so that they don't look perfectly aligned.</summary>
    public Vector2 maxOffset;
    public string subtitle = "", subtitleTid = "";

    public Book book;
    public List<Renderer> renderers = [];
    /// <summary>0 while the folio lies open. -1 if it is turned over to the left, 1 to the right.</summary>
    public float flip;
    /// <summary>
    /// Only spreads and blanks keep this value. List.Sort isn't stable, so folios with equal values
    /// can end up in any sequence.
    /// </summary>
    public int order = -1;
    public Node left, right, pageLeft, pageRight, ruleLeft, ruleRight;
    public TextMeta textLeft, textRight;
    public bool usedLeft, usedRight;
    public List<Note> notes = [];
    /// <summary>
    /// Read only while text is copied, so a change affects just the text written afterwards.
    /// </summary>
    public int textScaleAdjustment;
    public float textVerticalOffset;
    /// <summary>Whether the folio is no longer part of the book, and destroyed at the end of the frame.</summary>
    public bool isRemoved;
    internal bool isShown = true;
    bool markFindRenderers = true;

    public bool blank => !usedLeft && !usedRight;

    public int CompareTo(BookFolio other) => order.CompareTo(other.order);

    protected override void Create()
    {
        left = Find("Left");
        right = Find("Right");
        pageLeft = left?.Find("Page");
        pageRight = right?.Find("Page");
        ruleLeft = left?.Find("Rule");
        ruleRight = right?.Find("Rule");
        textLeft = left?.Find("Text")?.Get<TextMeta>();
        textRight = right?.Find("Text")?.Get<TextMeta>();
        // An empty renderer that is never culled, so that BeforeDraw is called.
        node.GetOrAdd<Renderer>().neverCulled = true;
    }

    /// <summary>
    /// Gives covers and end folios fixed places, so that sorting yields Cover, First, the others,
    /// Last, Back. Other folios must stay between -8191 and 8191.
    /// </summary>
    public virtual void Configure() => order = type switch
    {
        BookFolioType.Cover => -8192,
        BookFolioType.First => -8191,
        BookFolioType.Last => 8191,
        BookFolioType.Back => 8192,
        _ => order,
    };

    public virtual void Layout()
    {
        if (type == BookFolioType.First)
        {
            // Marks the glued page as used although nothing is written there, so blank is false
            // from here on.
            usedLeft = true;
            HidePageContent(left, ruleLeft, pageLeft);
        }
        if (type == BookFolioType.Last)
        {
            usedLeft = usedRight = true;
            HidePageContent(right, ruleRight, pageRight);
        }
        if (maxOffset == default || pageLeft == null || pageRight == null) return;
        // Maps 0 to 1 onto -1 to 1: a value of 0.25 gives minus half of maxOffset. The right page
        // gets the opposite offset. Positions are set, not added to, so repeated layouts don't
        // accumulate.
        var offset = maxOffset * new Vector2(2 * SharedRandom.Value - 1, 2 * SharedRandom.Value - 1);
        Move(pageLeft, offset);
        Move(pageRight, -offset);
    }

    static void Move(Node page, Vector2 offset)
    {
        page.LocalPosition = new Vector3(offset, page.LocalPosition.Z);
        page.Position = Quantize(page.Position, false);
    }

    /// <summary>Hides the lines and the text on the page that is glued to the cover.</summary>
    static void HidePageContent(Node side, Node rule, Node page)
    {
        if (rule != null) rule.IsActive = false;
        foreach (var child in side.Children)
            if (child != page) child.IsActive = false;
    }

    // ---- visibility

    public virtual void Hide()
    {
        isShown = false;
        node.LocalPosition = new Vector3(0, 0, HiddenDistance);
        FindRenderers();
    }

    public virtual void Show()
    {
        // Must be set before FindRenderers, which copies it to the renderers.
        isShown = true;
        node.LocalPosition = Vector3.Zero;
        FindRenderers();
        if (!LocManager.main.NotEnglish || type == BookFolioType.Cover && book.subtitle != "") return;
        // The folio's own subtitle comes first, then that of the first note that has one, unless
        // the book shows headings. Otherwise the old subtitle is cleared.
        var (us, tid) = subtitle != "" ? (subtitle, subtitleTid) : notes.Find(n => n.subtitle != "") is { } note && !book.showsHeadings ? (note.subtitle, note.subtitleTid) : ("", "");
        if (us == "") Subtitler.main.ClearLoc();
        else Subtitler.main.LocAndSet(us, tid, Subtitler.main.layer_loc, float.PositiveInfinity);
    }

    public virtual void FindRenderers()
    {
        renderers = node.GetAllInChildren<Renderer>();
        foreach (var renderer in renderers) renderer.enabled = isShown;
        markFindRenderers = false;
    }

    protected override void BeforeDraw(Camera camera)
    {
        base.BeforeDraw(camera);
        // Writing only sets the mark, so several texts added before a draw cost one search.
        if (markFindRenderers) FindRenderers();
        var (spine, glyph) = (book.SpineAndPageWidth, new Vector4(book.glyph, 0, 0));
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials)
            {
                material.Set("_Flip", flip);
                material.Set("_Spine", spine);
                material.Set("_Glyph", glyph);
            }
    }

    // ---- writing

    public virtual void AddLeft(string text)
    {
        Write(textLeft, text);
        usedLeft = true;
    }

    public virtual void AddRight(string text)
    {
        Write(textRight, text);
        usedRight = true;
    }

    void Write(TextMeta template, string text)
    {
        markFindRenderers = true;
        var (plainText, drawings) = BlockDrawings.SeparateDrawings(text);
        var textMeta = CopyToLine(template, 0);
        // Keeps letters on the book's grid even if textScaleAdjustment changes their size.
        textMeta.render.cell = book.glyph;
        textMeta.SetText(plainText);
        foreach (var (line, codePoint) in drawings)
        {
            var drawing = CopyToLine(template, line);
            drawing.font = Resources.Find<ScalableFont>(BlockDrawings.Font);
            drawing.ReInstall();
            drawing.SetText(codePoint);
        }
    }

    /// <summary>Copies the text template of a page, which lies at the upper edge, to a line. The first line of a page stays empty.</summary>
    TextMeta CopyToLine(TextMeta template, int line)
    {
        var copy = Templates.Copy(template.node, template.node.Parent);
        copy.IsActive = true;
        copy.LocalPosition = template.node.LocalPosition + new Vector3(0, textVerticalOffset - (line + 1f) / book.height, 0);
        var text = copy.Get<TextMeta>();
        if (textScaleAdjustment == 0) return text;
        text.scale += textScaleAdjustment;
        text.ReInstall();
        return text;
    }
}
