using Clv;

namespace Ziruvodo.Modern;

/// <summary>Two facing pages of a book. A book needs only two folios, which take turns, for any number of pages.</summary>
public sealed class BookFolio
{
    /// <summary>Distance of the opposite page below the turning page.</summary>
    const float OppositePageDepth = 0.006f;

    public readonly Book book;
    public readonly Node root, shared, pageLeft, pageRight, artLeft, artRight, layoutLeft, layoutRight;
    public readonly SdfText textLeft, textRight;
    readonly List<SdfText> artTexts = [];
    public int index = -1;
    readonly Vector3 pageLeftInitial, pageRightInitial, layoutLeftInitial, layoutRightInitial;
    readonly TurningPage turningPageLeft, turningPageRight;

    public bool isFirst => index == 0;
    public bool isLast => index == book.folioCount - 1;
    public bool isCover => index < 0;
    public bool isBack => index >= book.folioCount;

    // ---- reading order

    static bool IsRightToLeft => LocManager.main.isRightToLeftLanguage;
    public Node pageVerso => IsRightToLeft ? pageRight : pageLeft;
    public Node pageRecto => IsRightToLeft ? pageLeft : pageRight;
    public Node artVerso => IsRightToLeft ? artRight : artLeft;
    public Node artRecto => IsRightToLeft ? artLeft : artRight;
    public Node layoutVerso => IsRightToLeft ? layoutRight : layoutLeft;
    public Node layoutRecto => IsRightToLeft ? layoutLeft : layoutRight;
    public SdfText textVerso => IsRightToLeft ? textRight : textLeft;
    public SdfText textRecto => IsRightToLeft ? textLeft : textRight;

    public BookFolio(Book book, string name)
    {
        this.book = book;
        root = Templates.Create(book.prefabFolio, book.folioContainer);
        root.name = name;
        shared = root.Find("Shared");
        (pageLeft, pageRight) = (root.Find("Left"), root.Find("Right"));
        (artLeft, artRight) = (pageLeft.Find("Art"), pageRight.Find("Art"));
        (layoutLeft, layoutRight) = (pageLeft.Find("Layout"), pageRight.Find("Layout"));
        (textLeft, textRight) = (layoutLeft.GetInChildren<SdfText>(), layoutRight.GetInChildren<SdfText>());
        (turningPageLeft, turningPageRight) = (new TurningPage(pageLeft, book.spineTransform), new TurningPage(pageRight, book.spineTransform));
        (pageLeftInitial, pageRightInitial) = (pageLeft.LocalPosition, pageRight.LocalPosition);
        (layoutLeftInitial, layoutRightInitial) = (layoutLeft.LocalPosition, layoutRight.LocalPosition);
        foreach (var text in PageTexts)
        {
            text.font = LocManager.main.activeLanguage.modernFontAsset ?? text.font;
            LocManager.main.ApplyLocModernTextSettings(text);
            text.size *= book.locTextScale / book.scale;
            text.paged = true;
            book.SelectPageWeight(text);
            UpdateLayout(text);
        }
        CollectTexts();
    }

    public SdfText[] PageTexts => [textLeft, textRight];

    /// <summary>Sets the margins for the lines that stay empty above and below the text.</summary>
    void UpdateLayout(SdfText text)
    {
        // Margins are in text units: ten text units are one unit of the node.
        float lineHeight = ZiruvodoUtility.CalculateLineHeight(text) * 10;
        var margin = text.margin;
        if (book.headerLinePadding >= 1) margin.Y = lineHeight * book.headerLinePadding;
        if (book.footerLinePadding >= 1) margin.W = lineHeight * book.footerLinePadding;
        text.margin = margin;
    }

    void CollectTexts()
    {
        artTexts.Clear();
        foreach (var art in (Node[])[artLeft, artRight]) artTexts.AddRange(art.GetAllInChildren<SdfText>());
    }

    public void SetActive(bool state) => root.IsActive = state;

    /// <summary>Shows the pages with this index. The front cover comes before the first folio, the back cover after the last.</summary>
    public void SetFolioIndex(int folio)
    {
        index = Math.Clamp(folio, -1, book.folioCount);
        bool isSpread = !isCover && !isBack;
        Flatten();
        shared.IsActive = isSpread;
        pageVerso.IsActive = !isCover;
        pageRecto.IsActive = !isBack;
        layoutVerso.IsActive = isSpread && !(isFirst && book.emptyEndsheets);
        layoutRecto.IsActive = isSpread && !(isLast && book.emptyEndsheets);
        SetArt(artVerso, isBack ? book.prefabBack : null);
        SetArt(artRecto, isCover ? book.prefabCover : null);
        (textVerso.page, textRecto.page) = (2 * index + 1, 2 * index + 2);
        CollectTexts();
        SetRandomSeed(index / (float)book.folioCount);
        UpdateRenderers();
    }

    static void SetArt(Node art, string template)
    {
        foreach (var child in art.Children.ToArray()) child.DestroyNow();
        if (!string.IsNullOrEmpty(template)) Templates.Create(template, art).name = template;
    }

    /// <summary>Gives the pages random offsets and material seeds, which depend only on <paramref name="seed"/>.</summary>
    void SetRandomSeed(float seed)
    {
        var (left, right) = (new Vector3(GetRandomOffset(0), GetRandomOffset(1), 0), new Vector3(GetRandomOffset(2), GetRandomOffset(3), 0));
        var (maxPageOffset, maxLayoutOffset) = (new Vector3(book.maxRandomPageOffset, 0), new Vector3(book.maxRandomLayoutOffset, 0));
        (pageLeft.LocalPosition, pageRight.LocalPosition) = (pageLeftInitial + left * maxPageOffset, pageRightInitial + right * maxPageOffset);
        (layoutLeft.LocalPosition, layoutRight.LocalPosition) = (layoutLeftInitial + left * maxLayoutOffset, layoutRightInitial + right * maxLayoutOffset);
        int offset = 4;
        foreach (var material in root.GetAllInChildren<MaterialSeed>())
        {
            material.seed = ZiruvodoUtility.GetNoiseValue(seed, offset++);
            material.Reseed();
        }

        float GetRandomOffset(int offset) => 2 * ZiruvodoUtility.GetNoiseValue(seed, offset) - 1;
    }

    // ---- rendering

    public void UpdateRenderers()
    {
        book.FadeFolio(this);
        UpdateFontWeights();
    }

    public void UpdateFontWeights()
    {
        foreach (var text in PageTexts) book.SelectPageWeight(text);
        foreach (var text in artTexts) book.SelectFontWeight(text);
    }

    /// <summary>Bends one of the pages: <paramref name="turnedFraction"/> goes from 0, on the right, to 1, on the left. The opposite page moves down, so that the turning page can come to lie on it.</summary>
    public void Turn(bool isRightPage, float turnedFraction, int direction, bool isStiff)
    {
        (isRightPage ? turningPageRight : turningPageLeft).Turn(turnedFraction, direction, book.width, isStiff);
        SetHeight(isRightPage ? pageLeft : pageRight, OppositePageDepth);
    }

    /// <summary>Lays both pages flat again.</summary>
    public void Flatten()
    {
        turningPageLeft.Flatten();
        turningPageRight.Flatten();
        SetHeight(pageLeft, 0);
        SetHeight(pageRight, 0);
    }

    static void SetHeight(Node page, float height) => page.LocalPosition = page.LocalPosition with { Z = height };
}
