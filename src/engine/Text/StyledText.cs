using System.Globalization;

namespace Engine;

/// <summary>A text without its markup: code points, the style of each, links and pages.</summary>
sealed class StyledText
{
    public readonly List<int> codes = [];
    /// <summary>Index of the style for each character.</summary>
    public readonly List<int> styleIndices = [];
    /// <summary>Index in the original text for each character.</summary>
    public readonly List<int> sourceIndices = [];
    public readonly List<CharacterStyle> styles = [];
    public readonly List<TextLayout.Link> links = [];
    /// <summary>Indices of the characters that begin a page.</summary>
    public readonly List<int> pageStarts = [];

    readonly List<(string tag, CharacterStyle before)> openTags = [];
    readonly List<int> openLinks = [];
    CharacterStyle style;
    float baseSize, width;
    bool isStyleChanged;

    public void Parse(string text, in CharacterStyle baseStyle, float lineWidth)
    {
        codes.Clear();
        styleIndices.Clear();
        sourceIndices.Clear();
        styles.Clear();
        links.Clear();
        pageStarts.Clear();
        openTags.Clear();
        openLinks.Clear();
        style = baseStyle;
        baseSize = baseStyle.size;
        width = lineWidth;
        isStyleChanged = true;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == '<' && ReadTag(text, i) is var end && end > 0) i = end;
            else if (char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1])) Add(char.ConvertToUtf32(text[i], text[++i]), i - 1);
            else if (text[i] != '\r') Add(text[i], i);
        }
        while (openLinks.Count > 0) CloseLink();
        if (text.Length > 0) FillPage(text.Length - 1);
    }

    /// <summary>Adds an invisible character to a page that has none, because pages and links need one.</summary>
    void FillPage(int sourceIndex)
    {
        const int InvisibleCode = 0xFEFF;
        if (pageStarts.Count > 0 && pageStarts[^1] == codes.Count) Add(InvisibleCode, sourceIndex);
    }

    void Add(int code, int sourceIndex)
    {
        if (isStyleChanged && (styles.Count == 0 || styles[^1] != style)) styles.Add(style);
        isStyleChanged = false;
        codes.Add(code);
        styleIndices.Add(styles.Count - 1);
        sourceIndices.Add(sourceIndex);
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

    bool OpenTag(string tag, int sourceIndex)
    {
        int equals = tag.IndexOf('=');
        string name = equals < 0 ? tag : tag[..equals];
        string value = equals < 0 ? "" : tag[(equals + 1)..];
        int blank = name.IndexOf(' ');
        if (blank > 0) name = name[..blank];
        switch (name)
        {
            case "br": Add('\n', sourceIndex); return true;
            case "page":
                FillPage(sourceIndex);
                pageStarts.Add(codes.Count);
                return true;
            case "link":
                string id = value.Trim('"');
                openLinks.Add(links.Count);
                links.Add(new TextLayout.Link { id = id, hash = id.GetHashCode() | 1, first = codes.Count });
                return true;
        }
        var before = style;
        if (!ApplyTag(name, value)) return false;
        openTags.Add((name, before));
        isStyleChanged = true;
        return true;
    }

    bool ApplyTag(string name, string value)
    {
        switch (name)
        {
            case "i": style.isItalic = true; return true;
            case "u": style.isUnderlined = true; return true;
            case "s": style.isStruckThrough = true; return true;
            // These tags only have an effect in pixel fonts.
            case "material" or "sideways" or "handside": return true;
            case "b": style.weight = Math.Min(Math.Max(style.weight + 200, 700), 900); return true;
            case "font-weight" when int.TryParse(value, out int weight): style.weight = weight; return true;
            case "color" when Colour.TryParse(value.Trim('"'), out var colour): style.colour = colour; return true;
            case "align" when Enum.TryParse<Align>(value.Trim('"'), true, out var align): style.align = align; return true;
            case "size" when ParseLength(value, baseSize, style.size) is { } size: style.size = size; return true;
            case "indent" when ParseLength(value, width, 0) is { } indent: style.indent = indent; return true;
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
        if (!float.TryParse(isPercentage ? text[..^1] : text, NumberStyles.Float, CultureInfo.InvariantCulture, out float n)) return null;
        return isPercentage ? fullLength * n / 100 : text[0] is '+' or '-' ? current + n : n;
    }

    /// <summary>font="Name", or font="Name" material="Name-Look".</summary>
    bool SwitchFont(string value)
    {
        var parts = value.Split('"');
        string name = parts.Length > 1 ? parts[1] : value.Split(' ')[0];
        if (Fonts.Find(name) is not { } font) return false;
        style.font = font;
        style.material = parts.Length > 3 && parts[2].Contains("material") ? Fonts.GetMaterial(font, parts[3]) : null;
        return true;
    }

    bool ApplyStyle(string name)
    {
        string tags = Fonts.GetStyleTags(name);
        if (tags == null) return false;
        foreach (string tag in tags.Split(['<', '>'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            int equals = tag.IndexOf('=');
            ApplyTag(equals < 0 ? tag : tag[..equals], equals < 0 ? "" : tag[(equals + 1)..]);
        }
        return true;
    }

    /// <summary>Returns false for unknown tags. A known tag that was never opened has no effect.</summary>
    bool CloseTag(string name)
    {
        if (name == "link")
        {
            if (openLinks.Count > 0) CloseLink();
            return true;
        }
        int index = openTags.FindLastIndex(o => o.tag == name);
        if (index < 0) return name is "i" or "u" or "s" or "b" or "font-weight" or "color" or "align" or "size" or "indent" or "font" or "style";
        var before = openTags[index].before;
        openTags.RemoveAt(index);
        switch (name)
        {
            case "i": style.isItalic = before.isItalic; break;
            case "u": style.isUnderlined = before.isUnderlined; break;
            case "s": style.isStruckThrough = before.isStruckThrough; break;
            case "b" or "font-weight": style.weight = before.weight; break;
            case "color": style.colour = before.colour; break;
            case "align": style.align = before.align; break;
            case "size": style.size = before.size; break;
            case "indent": style.indent = before.indent; break;
            case "font": (style.font, style.material) = (before.font, before.material); break;
            default: style = before; break;
        }
        isStyleChanged = true;
        return true;
    }

    void CloseLink()
    {
        int index = openLinks[^1];
        openLinks.RemoveAt(openLinks.Count - 1);
        links[index] = links[index] with { count = codes.Count - links[index].first };
    }
}
