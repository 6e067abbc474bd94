using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Turns a text into glyphs, and glyphs into lines. This does not depend on where the lines are placed.</summary>
sealed class TextComposer
{
    /// <summary>Characters that cannot be separated: usually one, with its marks.</summary>
    public struct Unit
    {
        public int First, Count;
        public float Advance;
        public int FirstGlyph, GlyphCount;
        public bool RightToLeft;
    }

    /// <summary>A glyph to draw. The offset is relative to the start of its <see cref="Unit"/>, in units of the text.</summary>
    public readonly record struct PlacedGlyph(Typeface Face, uint Glyph, int Weight, int Character, Vector2 Offset, bool IsSlanted);

    public struct Line
    {
        /// <summary>The first unit, and the one after the last.</summary>
        public int first, end;
        /// <summary>Width without the spaces at the end, in units of the text.</summary>
        public float width;
        /// <summary>Width of the spaces at the end.</summary>
        public float Trailing;
        public float ascent, Descent, height, Indent;
        public bool EndsParagraph, BeginsPage;
    }

    /// <summary>A line only ends behind a hyphen if at least this many characters of the word are in front of it.</summary>
    const int MinBeforeHyphen = 4;

    readonly record struct LineMetrics(float Ascent, float Descent, float Height);

    public readonly StyledText StyledText = new();
    public readonly List<Unit> Units = [];
    public readonly List<PlacedGlyph> PlacedGlyphs = [];
    public readonly List<Line> Lines = [];
    readonly List<LineMetrics> metrics = [];
    readonly List<ShapedGlyph> shapedGlyphs = [];
    readonly List<int> codes = [];
    float characterSpacing;
    bool isThaiMarked;

    /// <summary>Whether lines begin at the right. False for texts without right-to-left characters: their full stop would move to the front.</summary>
    public bool RightToLeft { get; private set; }

    /// <summary>Width of the longest paragraph without wrapping.</summary>
    public float NaturalWidth { get; private set; }

    /// <summary>Whether a word was too long for its line and had to be split.</summary>
    public bool CutsWords { get; private set; }

    public void Read(string source, in CharacterStyle baseStyle, float width, bool rightToLeft, float characterSpacing)
    {
        this.characterSpacing = characterSpacing / 100;
        StyledText.Parse(source, baseStyle, width);
        this.RightToLeft = rightToLeft && StyledText.Codes.Exists(LineBreaks.IsRightToLeft);
        Units.Clear();
        PlacedGlyphs.Clear();
        metrics.Clear();
        foreach (var style in StyledText.Styles)
        {
            float scale = style.Font == null ? 0 : style.Size / style.Font.PointSize;
            metrics.Add(style.Font == null ? default : new LineMetrics(style.Font.Ascent * scale, style.Font.Descent * scale, style.Font.LineHeight * scale));
        }
        isThaiMarked = StyledText.Codes.Contains(0x200B);
        for (int index = 0; index < StyledText.Codes.Count;) index = ShapeRun(index);
        MeasureNaturalWidth();
    }

    // ---- shaping

    /// <summary>Shapes the next characters with the same style, typeface and direction, and returns where they end.</summary>
    int ShapeRun(int start)
    {
        int code = StyledText.Codes[start];
        var style = StyledText.Styles[StyledText.StyleIndices[start]];
        if (IsInvisible(code))
        {
            Units.Add(new Unit { First = start, Count = 1, RightToLeft = RightToLeft });
            return start + 1;
        }
        var face = Fonts.FindTypeface(style.Font, code, style.IsItalic);
        bool runsRightToLeft = RunsRightToLeft(start);
        int end = start + 1;
        while (end < StyledText.Codes.Count && StyledText.StyleIndices[end] == StyledText.StyleIndices[start] && !IsInvisible(StyledText.Codes[end])
            && RunsRightToLeft(end) == runsRightToLeft && BelongsToRun(face, style, StyledText.Codes[end])) end++;
        Shape(start, end, face, style, runsRightToLeft);
        return end;
    }

    static bool IsInvisible(int code) => code is '\n' or 0x200B or 0x00AD or 0xFEFF;

    static bool BelongsToRun(Typeface face, in CharacterStyle style, int code) => face != null && face.Has(code)
        && (LineBreaks.IsSpace(code) || System.Text.Rune.IsValid(code) && System.Text.Rune.GetUnicodeCategory(new System.Text.Rune(code)) is System.Globalization.UnicodeCategory.NonSpacingMark
            || Fonts.FindTypeface(style.Font, code, style.IsItalic) == face);

    /// <summary>Whether a character runs from right to left, as in Arabic and Hebrew. Spaces and punctuation follow the letters around them, or else the text.</summary>
    bool RunsRightToLeft(int index)
    {
        if (IsNeutral(StyledText.Codes[index]))
        {
            if (BeginsName(index)) return RunsRightToLeft(index + 1);
            bool isPreviousRightToLeft = IsNextLetterRightToLeft(index, -1);
            return isPreviousRightToLeft == IsNextLetterRightToLeft(index, 1) ? isPreviousRightToLeft : RightToLeft;
        }
        return LineBreaks.IsRightToLeft(StyledText.Codes[index]);
    }

    /// <summary>Whether a full stop or slash belongs to the word after it, as in ".NET" or "/home".</summary>
    bool BeginsName(int index) => StyledText.Codes[index] is '.' or '/' && (index == 0 || StyledText.Codes[index - 1] <= ' ') && index + 1 < StyledText.Codes.Count && !IsNeutral(StyledText.Codes[index + 1]);

    static bool IsNeutral(int code) => !LineBreaks.IsRightToLeft(code) && (code > char.MaxValue || !char.IsLetterOrDigit((char)code));

    /// <summary>Whether the next letter in a direction runs from right to left. Without such a letter, the direction of the text counts.</summary>
    bool IsNextLetterRightToLeft(int index, int step)
    {
        for (int i = index + step; i >= 0 && i < StyledText.Codes.Count && StyledText.Codes[i] != '\n'; i += step)
            if (!IsNeutral(StyledText.Codes[i])) return LineBreaks.IsRightToLeft(StyledText.Codes[i]);
        return RightToLeft;
    }

    void Shape(int start, int end, Typeface face, in CharacterStyle style, bool runsRightToLeft)
    {
        if (face == null)
        {
            for (int i = start; i < end; i++) Units.Add(new Unit { First = i, Count = 1, Advance = style.Size / 2, RightToLeft = runsRightToLeft });
            return;
        }
        codes.Clear();
        for (int i = start; i < end; i++) codes.Add(ScriptForms.ToPlain(StyledText.Codes[i]));
        shapedGlyphs.Clear();
        face.Shape(CollectionsMarshal.AsSpan(codes), runsRightToLeft, style.Weight, shapedGlyphs);
        // Glyphs are in visual order, units in the order of the text.
        int from = runsRightToLeft ? shapedGlyphs.Count - 1 : 0, step = runsRightToLeft ? -1 : 1;
        for (int i = from; i >= 0 && i < shapedGlyphs.Count;)
        {
            int cluster = shapedGlyphs[i].Cluster, next = i;
            while (next >= 0 && next < shapedGlyphs.Count && shapedGlyphs[next].Cluster == cluster) next += step;
            int count = (next >= 0 && next < shapedGlyphs.Count ? shapedGlyphs[next].Cluster : end - start) - cluster;
            AddUnit(start + cluster, count, Math.Min(i, next - step), Math.Abs(next - i), face, style, runsRightToLeft);
            i = next;
        }
    }

    void AddUnit(int first, int count, int firstGlyph, int glyphCount, Typeface face, in CharacterStyle style, bool runsRightToLeft)
    {
        var unit = new Unit { First = first, Count = count, FirstGlyph = PlacedGlyphs.Count, RightToLeft = runsRightToLeft };
        bool isSlanted = style.IsItalic && face != style.Font.Italic && !LineBreaks.IsRightToLeft(StyledText.Codes[first]);
        float pen = 0;
        for (int i = 0; i < glyphCount; i++)
        {
            var glyphInfo = shapedGlyphs[firstGlyph + i];
            int character = first + Math.Min(runsRightToLeft ? glyphCount - 1 - i : i, count - 1);
            if (!LineBreaks.IsSpace(StyledText.Codes[first]) && StyledText.Codes[first] != 0xA0)
                PlacedGlyphs.Add(new PlacedGlyph(face, glyphInfo.Glyph, style.Weight, character, (glyphInfo.Offset + new Vector2(pen, 0)) * style.Size, isSlanted));
            pen += glyphInfo.Advance;
        }
        if (pen == 0 && StyledText.Codes[first] == '\t') pen = 2;
        unit.GlyphCount = PlacedGlyphs.Count - unit.FirstGlyph;
        unit.Advance = (pen + (pen > 0 ? characterSpacing : 0)) * style.Size;
        Units.Add(unit);
    }

    void MeasureNaturalWidth()
    {
        float width = 0, trailing = 0;
        NaturalWidth = 0;
        foreach (var unit in Units)
        {
            int code = StyledText.Codes[unit.First];
            if (code == '\n') width = trailing = 0;
            else if (LineBreaks.IsSpace(code)) trailing += unit.Advance;
            else
            {
                width += trailing + unit.Advance;
                trailing = 0;
                NaturalWidth = MathF.Max(NaturalWidth, width + StyledText.Styles[StyledText.StyleIndices[unit.First]].Indent);
            }
        }
    }

    // ---- lines

    /// <summary>Breaks the text into lines of at most this width, and returns their total height.</summary>
    public float BreakLines(float width, float lineSpacing)
    {
        Lines.Clear();
        CutsWords = false;
        var line = new Line();
        int lastBreak = 0, page = 0;
        float pen = 0, trailing = 0;
        for (int u = 0; u < Units.Count; u++)
        {
            var unit = Units[u];
            int code = StyledText.Codes[unit.First];
            bool beginsPage = page < StyledText.PageStarts.Count && unit.First >= StyledText.PageStarts[page];
            if (beginsPage)
            {
                while (page < StyledText.PageStarts.Count && unit.First >= StyledText.PageStarts[page]) page++;
                if (u > line.first) EndLine(u, true);
                line.BeginsPage = true;
            }
            float indent = StyledText.Styles[StyledText.StyleIndices[unit.First]].Indent;
            if (u == line.first) line.Indent = indent;
            // An indent that begins within a line works like a tab stop, so that lists form columns.
            else if (line.Indent + pen + trailing is var reached && reached < indent && StyledText.Styles[StyledText.StyleIndices[Units[u - 1].First]].Indent < indent)
            {
                Units[u - 1] = Units[u - 1] with { Advance = Units[u - 1].Advance + indent - reached };
                trailing += indent - reached;
            }
            if (code == '\n')
            {
                EndLine(u + 1, true);
                continue;
            }
            if (LineBreaks.IsSpace(code)) trailing += unit.Advance;
            else
            {
                if (u > line.first && unit.Advance > 0 && pen + trailing + unit.Advance > width - line.Indent + 0.02f)
                {
                    // Without a possible break, the word itself is split.
                    CutsWords |= lastBreak <= line.first;
                    EndLine(lastBreak > line.first ? AvoidShortLastLine(lastBreak, line.first) : u, false);
                    u = line.first - 1;
                    continue;
                }
                pen += trailing + unit.Advance;
                trailing = 0;
            }
            // Too few characters would be left in front of the hyphen.
            if (code == '-' && u - Math.Max(lastBreak, line.first) < MinBeforeHyphen) continue;
            if (u + 1 < Units.Count && LineBreaks.IsAllowed(StyledText.Codes[unit.First + unit.Count - 1], StyledText.Codes[Units[u + 1].First], isThaiMarked)) lastBreak = u + 1;
        }
        // A text that ends with a line break has an empty last line.
        if (line.first < Units.Count || Units.Count > 0 && StyledText.Codes[^1] == '\n') EndLine(Units.Count, true);
        return MeasureHeight(lineSpacing);

        void EndLine(int next, bool endsParagraph)
        {
            line.end = next;
            line.EndsParagraph = endsParagraph;
            MeasureWidth(ref line);
            Lines.Add(line);
            line = new Line { first = next };
            pen = trailing = 0;
        }
    }

    /// <summary>Moves a break back, so that the last line is not a single short word, or only one or two characters in scripts without spaces. Enough text has to stay in front of it.</summary>
    int AvoidShortLastLine(int next, int first)
    {
        const int ShortWordLength = 5, TwoWordsLength = 16;
        const int MaxAlone = 2, MinLastLine = 4, MaxLastLine = 8, MinRemaining = 8;
        int last = next, best = next;
        while (last < Units.Count && GetCode(last) != '\n')
            if (CountCharacters(next, ++last) > ShortWordLength) return next;
        if (!LineBreaks.IsWide(GetCode(next)))
        {
            int word = next - 1;
            while (word > first && !LineBreaks.IsAllowed(GetCode(word - 1), GetCode(word), isThaiMarked)) word--;
            return CountCharacters(word, last) <= TwoWordsLength && CountCharacters(first, word) >= TwoWordsLength ? word : next;
        }
        if (CountCharacters(next, last) > MaxAlone) return next;
        for (int candidate = next - 1; candidate > first && (GetCode(candidate) == LineBreaks.ZeroWidthSpace || LineBreaks.IsWide(GetCode(candidate))); candidate--)
        {
            if (CountCharacters(candidate, last) < MinLastLine || !LineBreaks.IsAllowed(GetCode(candidate - 1), GetCode(candidate), isThaiMarked)) continue;
            if (CountCharacters(candidate, last) > MaxLastLine || CountCharacters(first, candidate) < MinRemaining) break;
            if (LineBreaks.BeginsWord(GetCode(GetCode(candidate - 1) == LineBreaks.ZeroWidthSpace ? candidate - 2 : candidate - 1), GetCode(candidate))) return candidate;
            if (best == next) best = candidate;
        }
        return best;

        int GetCode(int unit) => StyledText.Codes[Units[unit].First];
        int CountCharacters(int first, int end)
        {
            int count = 0;
            for (int u = first; u < end; u++)
                if (GetCode(u) != LineBreaks.ZeroWidthSpace) count++;
            return count;
        }
    }

    void MeasureWidth(ref Line line)
    {
        for (int u = line.first; u < line.end; u++)
        {
            float advance = Units[u].Advance;
            if (LineBreaks.IsSpace(StyledText.Codes[Units[u].First])) line.Trailing += advance;
            else if (advance > 0)
            {
                line.width += line.Trailing + advance;
                line.Trailing = 0;
            }
        }
    }

    /// <summary>Sets the height of each line and returns the total.</summary>
    float MeasureHeight(float lineSpacing)
    {
        float total = 0;
        for (int i = 0; i < Lines.Count; i++)
        {
            ref var line = ref CollectionsMarshal.AsSpan(Lines)[i];
            float size = 0;
            int first = Math.Min(line.first, Units.Count - 1);
            for (int u = first; u < Math.Max(line.end, first + 1); u++)
            {
                int style = StyledText.StyleIndices[Units[u].First];
                var m = metrics[style];
                line.ascent = MathF.Max(line.ascent, m.Ascent);
                line.Descent = MathF.Min(line.Descent, m.Descent);
                line.height = MathF.Max(line.height, m.Height);
                size = MathF.Max(size, StyledText.Styles[style].Size);
            }
            line.height += lineSpacing / 100 * size;
            total += i == Lines.Count - 1 ? line.ascent - line.Descent : line.height;
        }
        return total;
    }
}
