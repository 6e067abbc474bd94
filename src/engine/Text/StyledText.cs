/*
 * Separates the markup of a text from its characters. Parse walks through the source once: ReadTag
 * tries each "<" as a tag, and Add appends what remains, with the style that applies at that
 * point. Opening tags change the current style and remember the previous one, from which closing
 * tags restore their own property. Links and page starts are noted as positions in the resulting
 * characters. Parse clears all lists first, so an instance can be reused, but its earlier results
 * are lost.
 */
using System.Globalization;

namespace Engine;

/// <summary>A text without its markup: code points, the style of each, links and pages.</summary>
sealed class StyledText
{
    /// <summary>
    /// Codes, StyleIndices and SourceIndices run in parallel; Add is the one place that extends
    /// them.
    /// </summary>
    public readonly List<int> Codes = [];
    /// <summary>Index of the style for each character.</summary>
    public readonly List<int> StyleIndices = [];
    /// <summary>Index in the original text for each character.</summary>
    public readonly List<int> SourceIndices = [];
    /// <summary>
    /// Neighbouring entries differ, but a style can return later: "a&lt;b&gt;b&lt;/b&gt;c" gives
    /// three entries, the third equal to the first.
    /// </summary>
    public readonly List<CharacterStyle> Styles = [];
    /// <summary>
    /// In the order of their opening tags, so an outer link comes before the links inside it.
    /// </summary>
    public readonly List<TextLayout.Link> Links = [];
    /// <summary>Index of the first character after each page tag.</summary>
    public readonly List<int> PageStarts = [];

    /// <summary>
    /// The style just before each tag that is still open, innermost last.
    /// </summary>
    readonly List<(string tag, CharacterStyle before)> openTags = [];
    /// <summary>
    /// Indices into Links of those still without an end, innermost last.
    /// </summary>
    readonly List<int> openLinks = [];
    CharacterStyle style;
    /// <summary>
    /// What percentages refer to: the size for size tags, the width for indents. A text with
    /// percentages therefore has to be parsed again when the width changes.
    /// </summary>
    float baseSize, width;
    /// <summary>
    /// Lets Add skip the comparison of styles while no tag has intervened.
    /// </summary>
    bool isStyleChanged;

    public void Parse(string text, in CharacterStyle baseStyle, float lineWidth)
    {
        Codes.Clear();
        StyleIndices.Clear();
        SourceIndices.Clear();
        Styles.Clear();
        Links.Clear();
        PageStarts.Clear();
        openTags.Clear();
        openLinks.Clear();
        style = baseStyle;
        baseSize = baseStyle.Size;
        width = lineWidth;
        isStyleChanged = true;
        for (int i = 0; i < text.Length; i++)
        {
            // ReadTag returns the index of ">", and the loop then moves past it. If the tag is
            // refused, only "<" is added and reading goes on right behind it, so a real tag
            // further on is still found.
            if (text[i] == '<' && ReadTag(text, i) is var end && end > 0) i = end;
            else if (char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1])) Add(char.ConvertToUtf32(text[i], text[++i]), i - 1);
            else if (text[i] != '\r') Add(text[i], i);
        }
        while (openLinks.Count > 0) CloseLink();
        // Comes after the links are closed, so that the filler of an empty last page is not
        // counted as part of a link.
        if (text.Length > 0) FillPage(text.Length - 1);
    }

    /// <summary>Adds an invisible character to an empty page, which would otherwise be left out.</summary>
    void FillPage(int sourceIndex)
    {
        const int InvisibleCode = 0xFEFF;
        if (PageStarts.Count > 0 && PageStarts[^1] == Codes.Count) Add(InvisibleCode, sourceIndex);
    }

    void Add(int code, int sourceIndex)
    {
        // A style is stored only once a character needs it, so tags with nothing between them
        // leave no entry.
        if (isStyleChanged && (Styles.Count == 0 || Styles[^1] != style)) Styles.Add(style);
        isStyleChanged = false;
        Codes.Add(code);
        StyleIndices.Add(Styles.Count - 1);
        SourceIndices.Add(sourceIndex);
    }

    /// <summary>Reads a tag and returns where it ends. Returns 0 for unknown tags, which are then shown as text.</summary>
    int ReadTag(string text, int start)
    {
        int end = text.IndexOf('>', start);
        if (end < 0) return 0;
        var inner = text.AsSpan(start + 1, end - start - 1);
        if (inner.StartsWith("/")) return CloseTag(inner[1..].ToString()) ? end : 0;
        return OpenTag(inner.ToString(), start) ? end : 0;
    }

    /// <summary>
    /// Line breaks, pages and links act at once and never enter openTags. Other tags do so only if
    /// ApplyTag accepts them. For "&lt;page&gt;&lt;page&gt;a", the second tag first fills the empty
    /// page, so the pages start at 0 and 1.
    /// </summary>
    bool OpenTag(string tag, int sourceIndex)
    {
        int equals = tag.IndexOf('=');
        string name = equals < 0 ? tag : tag[..equals];
        string value = equals < 0 ? "" : tag[(equals + 1)..];
        // Drops attributes before the first equals sign, so "br /" counts as "br".
        int blank = name.IndexOf(' ');
        if (blank > 0) name = name[..blank];
        switch (name)
        {
            case "br": Add('\n', sourceIndex); return true;
            case "page":
                FillPage(sourceIndex);
                PageStarts.Add(Codes.Count);
                return true;
            case "link":
                string id = value.Trim('"');
                openLinks.Add(Links.Count);
                // The count stays zero until CloseLink sets it. The hash is odd and thus never
                // zero; .NET varies string hashes between runs, so it must not be saved.
                Links.Add(new TextLayout.Link { id = id, Hash = id.GetHashCode() | 1, first = Codes.Count });
                return true;
        }
        // Has to be kept before ApplyTag, which changes the current style directly.
        var before = style;
        if (!ApplyTag(name, value)) return false;
        openTags.Add((name, before));
        isStyleChanged = true;
        return true;
    }

    bool ApplyTag(string name, string value)
    {
        // A value that cannot be read fails its condition and ends at the default, so a tag such
        // as "<size=big>" appears as text.
        switch (name)
        {
            case "i": style.IsItalic = true; return true;
            case "u": style.IsUnderlined = true; return true;
            case "s": style.IsStruckThrough = true; return true;
            // These tags have no effect in this kind of text.
            case "material" or "sideways" or "handside": return true;
            // At least bold, and bolder if the text is heavy already: 400 becomes 700, 600 becomes
            // 800, 800 becomes 900.
            case "b": style.Weight = Math.Min(Math.Max(style.Weight + 200, 700), 900); return true;
            case "font-weight" when int.TryParse(value, out int weight): style.Weight = weight; return true;
            case "color" when Colour.TryParse(value.Trim('"'), out var colour): style.Colour = colour; return true;
            case "align" when Enum.TryParse<Align>(value.Trim('"'), true, out var align): style.Align = align; return true;
            // Percentages refer to the base size and do not add up when nested, while signed
            // values start from the current size. With a base of 36, "50%" is 18 at any depth, and
            // "+4" inside it gives 22.
            case "size" when ParseLength(value, baseSize, style.Size) is { } size: style.Size = size; return true;
            // Signed values count from 0 here, so "+4" is the same as "4".
            case "indent" when ParseLength(value, width, 0) is { } indent: style.Indent = indent; return true;
            case "font": return SwitchFont(value);
            case "style": return ApplyStyle(value.Trim('"'));
            default: return false;
        }
    }

    /// <summary>Reads "30", "80%" of a <paramref name="fullLength"/>, or a change such as "+4" or "-4".</summary>
    static float? ParseLength(string text, float fullLength, float current)
    {
        text = text.Trim('"');
        bool isPercentage = text.EndsWith('%');
        // Also refuses empty text, so reading its first character below cannot fail.
        if (!float.TryParse(isPercentage ? text[..^1] : text, NumberStyles.Float, CultureInfo.InvariantCulture, out float n)) return null;
        return isPercentage ? fullLength * n / 100 : text[0] is '+' or '-' ? current + n : n;
    }

    /// <summary>font="Name", or font="Name" material="Name-Look".</summary>
    bool SwitchFont(string value)
    {
        // Quoted names land at odd positions: "A" material="A-B" splits into an empty part, A,
        // material=, A-B and another empty part.
        var parts = value.Split('"');
        string name = parts.Length > 1 ? parts[1] : value.Split(' ')[0];
        if (Fonts.Find(name) is not { } font) return false;
        style.Font = font;
        // Without a material the former one is cleared, so that it is not carried over to the new
        // font.
        style.Material = parts.Length > 3 && parts[2].Contains("material") ? Fonts.GetMaterial(font, parts[3]) : null;
        return true;
    }

    bool ApplyStyle(string name)
    {
        string tags = Fonts.GetStyleTags(name);
        if (tags == null) return false;
        // The tags of a style go straight to ApplyTag and are not noted as open, so a single
        // closing style tag undoes them together. Those that ApplyTag refuses have no effect.
        foreach (string tag in tags.Split(['<', '>'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            int equals = tag.IndexOf('=');
            ApplyTag(equals < 0 ? tag : tag[..equals], equals < 0 ? "" : tag[(equals + 1)..]);
        }
        return true;
    }

    /// <summary>Returns false if the tag has to be shown as text.</summary>
    bool CloseTag(string name)
    {
        if (name == "link")
        {
            if (openLinks.Count > 0) CloseLink();
            return true;
        }
        int index = openTags.FindLastIndex(o => o.tag == name);
        // A stray closing tag of a known kind is swallowed; others are shown as text.
        if (index < 0) return name is "i" or "u" or "s" or "b" or "font-weight" or "color" or "align" or "size" or "indent" or "font" or "style";
        var before = openTags[index].before;
        openTags.RemoveAt(index);
        // Restores only the tag's own property, so tags may overlap: in "<b><i>x</b>y</i>", y is
        // still italic but no longer bold.
        switch (name)
        {
            case "i": style.IsItalic = before.IsItalic; break;
            case "u": style.IsUnderlined = before.IsUnderlined; break;
            case "s": style.IsStruckThrough = before.IsStruckThrough; break;
            case "b" or "font-weight": style.Weight = before.Weight; break;
            case "color": style.Colour = before.Colour; break;
            case "align": style.Align = before.Align; break;
            case "size": style.Size = before.Size; break;
            case "indent": style.Indent = before.Indent; break;
            case "font": (style.Font, style.Material) = (before.Font, before.Material); break;
            // A style tag can change several properties, so the whole style returns, which also
            // undoes tags opened since.
            default: style = before; break;
        }
        isStyleChanged = true;
        return true;
    }

    void CloseLink()
    {
        int index = openLinks[^1];
        openLinks.RemoveAt(openLinks.Count - 1);
        // The entry is replaced by a copy with its count: a link opened at character 3 and closed
        // when there are 8 gets 5.
        Links[index] = Links[index] with { count = Codes.Count - Links[index].first };
    }
}
