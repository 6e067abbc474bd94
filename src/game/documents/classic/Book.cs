using Clv;

namespace Ziruvodo.Classic;

/// <summary>A bound book with notes. It opens at the bookmark.</summary>
public partial class Book : Ephemeron
{
    /// <summary>Size of a page, in glyphs, for certain languages, text sizes and screen heights. The first rule that applies is used.</summary>
    public class DimensionRule
    {
        public string language = "";
        public int minTextScale = -3, maxTextScale = 3, minViewHeight = -1, maxViewHeight = -1;
        public int width, height, maxLines, textScaleAdjustment;
        public float textVerticalOffset;

        public bool Applies(int textScale) =>
            (language == "" || language.Split(',', StringSplitOptions.TrimEntries).Contains(LocManager.main.activeLanguage.name))
            && textScale >= minTextScale && textScale <= maxTextScale
            && (minViewHeight == -1 || View.height >= minViewHeight) && (maxViewHeight == -1 || View.height <= maxViewHeight);
    }

    /// <summary>Maximum height of a page, as a fraction of the screen.</summary>
    const float MaxPageHeight = 0.8f;
    /// <summary>Maximum width of a page, as a fraction of the screen.</summary>
    const float MaxPageWidth = 0.46f;
    /// <summary>Width of a page, as a multiple of the width of its text.</summary>
    const float PageWidthFactor = 1.107f;
    const int MinLines = 8, MinColumns = 12;

    /// <summary>Columns and lines of a page, and how many of the lines can be written on.</summary>
    public int width, height, maxLines;
    public List<DimensionRule> dimensionRules = [];
    /// <summary>From the spine to the centre of a page.</summary>
    public Vector2 pageCenter;
    public string folioBasis, japaneseFolioBasis, koreanFolioBasis, nonEnglishFolioBasis;
    /// <summary>Defines the size of glyphs. If the book has none, the viewer's is used.</summary>
    public TextMeta textBasis;
    public bool singlePage, endleaves;
    /// <summary>Whether the title of a note is written above it.</summary>
    public bool showsHeadings;
    public Sound[] handleClips = [];

    /// <summary>Size of a glyph, in pixels.</summary>
    public Vector2 glyph;
    public List<BookFolio> folios = [];
    public BookFolio cover, back, first, last, current, upcoming;
    public int cursor, index;
    public float progress, progressTarget, progressVelocity, progressAlpha;
    public bool open;
    public float offset, offsetTarget, offsetVelocity;
    public int textScaleAdjustment;
    public float textVerticalOffset;
    Node offsetTransform, foliosTransform, blankTransform, progressTransform, positive, negative;
    Renderer positiveRenderer, negativeRenderer, progendsRenderer;
    int defaultWidth, defaultHeight, defaultMaxLines;
    bool markConfigure;

    string bookmark => $"none:{id}-bookmark";
    static float PixelWidth => 1f / View.width;

    protected override void Create()
    {
        base.Create();
        (defaultWidth, defaultHeight, defaultMaxLines) = (width, height, maxLines);
        offsetTransform = root.Find("Aspect/Offset");
        foliosTransform = offsetTransform.Find("Folios");
        if (Find("Progress") is { } bar)
        {
            progressTransform = bar;
            positive = bar.Find("Aspect/Positive");
            negative = bar.Find("Aspect/Negative");
            (positiveRenderer, negativeRenderer, progendsRenderer) = (positive.Get<Renderer>(), negative.Get<Renderer>(), bar.Find("Aspect/Bookends").Get<Renderer>());
        }
        markConfigure = true;
    }

    // ---- layout

    public void UpdateDimensions()
    {
        (width, height, maxLines, textScaleAdjustment, textVerticalOffset) = (defaultWidth, defaultHeight, defaultMaxLines, 0, 0);
        if (dimensionRules.Find(r => r.Applies(textBasis.adjustedScale)) is { } rule)
        {
            (width, height, textScaleAdjustment, textVerticalOffset) = (rule.width, rule.height, rule.textScaleAdjustment, rule.textVerticalOffset);
            if (rule.maxLines != -1) maxLines = rule.maxLines;
        }
        if (maxLines == 0) maxLines = height;
        glyph = textBasis.GetCharSize(null);
        FitToScreen();
    }

    /// <summary>Reduces lines and columns on small or narrow screens, and for large text.</summary>
    void FitToScreen()
    {
        int lines = Math.Clamp((int)(View.height * MaxPageHeight / glyph.Y), MinLines, height);
        maxLines -= height - lines;
        height = lines;
        width = Math.Clamp((int)(View.width * MaxPageWidth / (glyph.X * PageWidthFactor)), MinColumns, width);
    }

    public override void Configure()
    {
        textBasis ??= viewer.textBasis;
        if (folios.Count == 0) AddFirstFolios();
        folios = foliosTransform.GetAllInChildren<BookFolio>().FindAll(folio => !folio.isRemoved);
        foreach (var folio in folios)
        {
            folio.book = this;
            folio.Configure();
            if (folio.type == BookFolioType.Cover) cover = folio;
            if (folio.type == BookFolioType.Back) back = folio;
            if (folio.type == BookFolioType.First) first = folio;
            if (folio.type == BookFolioType.Last) last = folio;
        }
        folios.Sort();
        current = folios[cursor];
        upcoming = null;
        (state, current.flip) = (0, 0);
        if (!current.isShown) current.Show();
        offset = offsetTarget = GetCentringOffset(current);
        ApplyOffset();
        foreach (var folio in folios)
            if (folio != current) folio.Hide();
        markConfigure = false;
    }

    /// <summary>Returns the offset that centres the visible part of the book: -1 for the front cover, 1 for the back cover, 0 for open pages.</summary>
    static int GetCentringOffset(BookFolio folio) => folio.type switch { BookFolioType.Cover => -1, BookFolioType.Back => 1, _ => 0 };

    public override void Layout()
    {
        var previousSize = (width, height, maxLines, glyph);
        UpdateDimensions();
        if (previousSize != (width, height, maxLines, glyph)) RewriteNotes();
        float pageHeight = glyph.Y * height / View.height;
        // The page was drawn for the default numbers of columns and lines. Others change its proportions.
        float stretch = width / (float)height * defaultHeight / defaultWidth;
        root.LocalScale = singlePage ? new Vector3(pageHeight, pageHeight, 1) : new Vector3(MathF.Max(pageHeight, 2 * pageHeight * glyph.X / glyph.Y) * stretch, pageHeight, 1);
        foreach (var folio in folios) folio.Layout();
        if (progressTransform != null) progressTransform.LocalScale = new Vector3(glyph.Y / View.height * 5);
        base.Layout();
        FitTrigger();
    }

    public override Vector2 GetExtent() => base.GetExtent() * new Vector2(0.5f, 1);

    /// <summary>Position of the spine, and distance from there to the outer edge of a page, as fractions of the screen's width.</summary>
    internal Vector4 SpineAndPageWidth => new(foliosTransform.Position.X, base.GetExtent().X, 0, 0);

    public void UpdateTrigger() => StartCoroutine(FitTriggerAtEndOfFrame());

    IEnumerator<Wait> FitTriggerAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        FitTrigger();
    }

    /// <summary>Fits the pointer's area to the book. An open book is twice as wide as a closed one.</summary>
    void FitTrigger()
    {
        var extent = GetExtent();
        if (offsetTarget == 0) extent.X *= 2;
        trigger.max = extent + triggerBuffer / new Vector2(Aspect, 1);
        trigger.min = -trigger.max;
        if (progressTransform != null) progressTransform.LocalPosition = new Vector3(0, -(trigger.max.Y + 0.05f), 0);
    }

    // ---- update

    protected override void Update()
    {
        open = cursor != 0 && cursor != folios.Count - 1;
        base.Update();
        if (markConfigure) Configure();
        if (upcoming == null || current == null) state = 0;
        UpdateTurn();
        offset = Maths.DampedSpring(offset, offsetTarget, ref offsetVelocity, SmoothTime);
        MoveCursorWithBook();
        ApplyOffset();
        if (progressTransform != null) UpdateProgress();
    }

    /// <summary>Moves the cursor along with the book as it opens or closes, so that it stays on the page that the player clicked at.</summary>
    void MoveCursorWithBook()
    {
        if (Gamepad.enabled || singlePage || !viewer.guidedCursor || MathF.Abs(offsetVelocity) <= 0.01f) return;
        bool isClosing = upcoming?.type == BookFolioType.Cover && current.type == BookFolioType.First;
        float factor = isClosing ? Math.Clamp(2 * lastSelectPoint.X - 1, -1, 0) : 1;
        Cursor.position += new Vector2(pageCenter.X * offsetVelocity * Clock.Delta * root.LocalScale.X / Aspect * factor, 0);
    }

    void ApplyOffset()
    {
        offsetTransform.LocalPosition = new Vector3(offset * pageCenter, 0);
        offsetTransform.Position = Quantize(offsetTransform.Position, false);
    }

    void UpdateProgress()
    {
        progressTarget = folios.Count < 2 ? 0 : cursor / (folios.Count - 1f);
        progress = Maths.DampedSpring(progress, progressTarget, ref progressVelocity, SmoothTime);
        progressAlpha = Motion.MoveTowards(progressAlpha, open ? 1 : 0, 8 * Clock.Delta);
        positive.LocalScale = positive.LocalScale with { X = progress };
        negative.LocalScale = negative.LocalScale with { X = 1 - progress };
        positiveRenderer.material.Set("_Albedo", progressAlpha);
        progendsRenderer.material.Set("_Albedo", progressAlpha);
        negativeRenderer.material.Set("_Alpha", progressAlpha);
    }

    // ---- viewer callbacks

    public override void Show()
    {
        base.Show();
        UpdateTrigger();
    }

    public override void Enter()
    {
        string note = ZiruvodoViewer.GetVariable(bookmark);
        if (note != "") GotoFolioWithNote(note);
        else Next();
        UpdateTrigger();
    }

    public override void Exit()
    {
        base.Exit();
        if (cursor != 0)
        {
            Initial();
            PlayFlipSound();
        }
        UpdateTrigger();
    }
}
