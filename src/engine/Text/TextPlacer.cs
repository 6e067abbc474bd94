/*
 * Turns the lines of a TextComposer into character positions in a TextLayout and into the vertices
 * of a Mesh. Place goes through the lines page by page: PlaceLine aligns each one, PlaceUnits
 * walks its units from left to right, and PlaceUnit and AddRules collect quads while a PartList
 * counts the vertices for each material. Only when all quads are known can PartList.Finish give
 * each material its range, which BuildMesh then fills. The lists of quads and of the visual order
 * are static and reused, so two calls must not overlap. The composer must have read its text and
 * broken it into lines before.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The area of a text, and its alignment there. Without an area, the text is placed at its node's origin.</summary>
record struct TextBounds
{
    /// <summary>In units of the text.</summary>
    public Rect Box;
    /// <summary>
    /// If false, alignment treats the box as having no width, and its height does not end pages.
    /// Its position still counts, and so does its height in vertical alignment.
    /// </summary>
    public bool IsBound;
    /// <summary>Size of a text unit in the node's local units.</summary>
    public float Unit;
    /// <summary>
    /// GetTop centres the block of lines for a value that it does not name.
    /// </summary>
    public AlignVertical Vertical;
    /// <summary>The only page to show; 0 shows everything.</summary>
    public int Page;
}

/// <summary>Places lines in the text's area and builds the mesh.</summary>
static class TextPlacer
{
    /// <summary>Shift of slanted glyphs to the right, for each unit of height.</summary>
    const float Slant = 0.2f;
    /// <summary>Half the height of capital letters, as a fraction of the em.</summary>
    const float HalfCapital = 0.357f;
    /// <summary>Height of underlines above the baseline, as a fraction of the em.</summary>
    const float UnderlinePosition = -0.13f;
    /// <summary>Height of strikethroughs above the baseline, as a fraction of the em.</summary>
    const float StrikethroughPosition = 0.27f;

    /// <summary>
    /// Origin is in units of the text. Box is in fractions of the em and becomes text units when
    /// multiplied by Size.
    /// </summary>
    record struct GlyphQuad(int Part, int Character, Vector2 Origin, float Size, Rect Box, Rect Uv, float Shear);

    /// <summary>
    /// Quads stay in the order in which they were placed, and their vertices are only written when
    /// the first vertex of each part is known.
    /// </summary>
    static readonly List<GlyphQuad> quads = [];
    /// <summary>
    /// Indices into the units of the current line, not of the whole text. SortVisually replaces
    /// them for each line.
    /// </summary>
    static readonly List<int> visualOrder = [];

    public static void Place(TextComposer composer, in TextBounds area, TextLayout layout, Mesh mesh)
    {
        // Clear leaves the parts of the last layout in place. PartList overwrites them from the
        // start, and Finish removes the rest.
        layout.Clear();
        quads.Clear();
        foreach (var link in composer.StyledText.Links) layout.Links.Add(link);
        // SetCount does not clear the elements it adds. PlaceUnit and SkipUnits therefore assign
        // whole structs, and only after that may corners be added to a character.
        CollectionsMarshal.SetCount(layout.Characters, composer.StyledText.Codes.Count);
        CountWords(composer.StyledText, layout);
        var materials = new PartList(layout.Parts);
        // Page 0 puts all lines on page 1, so page 1 is also the shown one in that case.
        int shownPage = Math.Max(area.Page, 1);
        for (int first = 0, page = 1; first < composer.Lines.Count; page++)
        {
            // The end is at least one line after the start, even if that line is too high for the
            // area. Otherwise this loop would not finish.
            int end = FindPageEnd(composer, first, area);
            float y = GetTop(composer, first, end, area);
            for (int i = first; i < end; i++)
            {
                PlaceLine(composer, i, y, page, page == shownPage, area, layout, ref materials);
                y -= composer.Lines[i].height;
            }
            layout.Pages = page;
            first = end;
        }
        materials.Finish();
        BuildMesh(layout, mesh, area.Unit);
    }

    /// <summary>
    /// Counts the whole text, not just the shown page. A line break separates words but is not a
    /// space: "a b\nc" has 3 words and 1 space.
    /// </summary>
    static void CountWords(StyledText text, TextLayout layout)
    {
        bool isInWord = false;
        foreach (int code in text.Codes)
        {
            bool isSpace = LineBreaks.IsSpace(code) || code == '\n';
            if (code != '\n' && isSpace) layout.Spaces++;
            if (!isSpace && !isInWord) layout.Words++;
            isInWord = !isSpace;
        }
    }

    static int FindPageEnd(TextComposer composer, int first, in TextBounds area)
    {
        if (area.Page == 0) return composer.Lines.Count;
        float height = 0;
        for (int i = first; i < composer.Lines.Count; i++)
        {
            var line = composer.Lines[i];
            // The last line of a page needs only its ascent and descent, not its full height. With
            // lines of height 14, ascent 9 and descent -3, a box of height 26 holds two lines,
            // because 14 + 12 fits, although two full heights would be 28. The small tolerance
            // keeps rounding errors from moving a line to the next page.
            if (i > first && (line.BeginsPage || area.IsBound && height + line.ascent - line.Descent > area.Box.Height + 0.02f)) return i;
            height += line.height;
        }
        return composer.Lines.Count;
    }

    /// <summary>Returns the upper edge of a page's first line.</summary>
    static float GetTop(TextComposer composer, int first, int end, in TextBounds area)
    {
        float height = 0;
        // The last line counts without its line spacing, as in TextComposer.MeasureHeight.
        for (int i = first; i < end; i++) height += i == end - 1 ? composer.Lines[i].ascent - composer.Lines[i].Descent : composer.Lines[i].height;
        float ascent = composer.Lines[first].ascent, middle = area.Box.Y + area.Box.Height / 2;
        // PlaceLine subtracts the ascent again, so Baseline puts the first baseline at the middle
        // of the box. Midline puts the point halfway between first and last baseline half a
        // capital below the middle. For a single line the last term is 0, so at size 10 its
        // baseline is 3.57 below the middle.
        return area.Vertical switch
        {
            AlignVertical.Top => area.Box.Top,
            AlignVertical.Bottom => area.Box.Y + height,
            AlignVertical.Baseline => middle + ascent,
            AlignVertical.Midline => middle + ascent - HalfCapital * composer.StyledText.Styles[0].Size + (height - composer.Lines[end - 1].ascent + composer.Lines[end - 1].Descent) / 2,
            _ => middle + height / 2,
        };
    }

    static void PlaceLine(TextComposer composer, int lineIndex, float top, int page, bool isShown, in TextBounds area, TextLayout layout, ref PartList materials)
    {
        var line = composer.Lines[lineIndex];
        var units = CollectionsMarshal.AsSpan(composer.Units)[line.first..line.end];
        float baseline = top - line.ascent;
        // The empty line after a final line break has no units. It begins behind the last
        // character.
        int firstCharacter = units.Length > 0 ? units[0].First : composer.StyledText.Codes.Count;
        // Negative without an area, which makes alignment work around the origin of the box: a
        // centred line of width 40 begins 20 to the left of it.
        float freeWidth = (area.IsBound ? area.Box.Width : 0) - line.width - line.Indent, extraSpace = 0;
        var align = units.Length > 0 ? composer.StyledText.Styles[composer.StyledText.StyleIndices[firstCharacter]].Align : Align.Left;
        if (align == Align.Justified)
        {
            // The last line of a paragraph is not stretched. A free width of 12 with 3 gaps widens
            // each by 4; the maximum prevents a division by zero in a line without gaps.
            if (!line.EndsParagraph && area.IsBound) extraSpace = freeWidth / Math.Max(CountGaps(composer, units), 1);
            align = composer.RightToLeft ? Align.Right : Align.Left;
        }
        // The free width already excludes the indent, so right-to-left text keeps it free at the
        // right. In a box from 0 to 100, a right-aligned line of width 60 with indent 10 covers 40
        // to 100 in left-to-right text, but 30 to 90 in right-to-left text.
        float left = area.Box.X + (composer.RightToLeft ? 0 : line.Indent) + (extraSpace > 0 ? 0 : align switch { Align.Center => freeWidth / 2, Align.Right => freeWidth, _ => 0 });
        int characters = isShown
            ? PlaceUnits(composer, units, left, extraSpace, baseline, line, lineIndex, page, area.Unit, layout, ref materials)
            : SkipUnits(composer, units, lineIndex, page, layout);
        float right = left + line.width + (extraSpace > 0 ? freeWidth : 0);
        layout.Lines.Add(new TextLayout.Line
        {
            first = firstCharacter, count = characters, page = page,
            baseline = baseline * area.Unit, top = top * area.Unit, bottom = (baseline + line.Descent) * area.Unit,
            left = left * area.Unit, right = right * area.Unit,
        });
        // Lines on other pages and lines without visible width are listed in the layout but do not
        // extend its bounds.
        if (!isShown || line.width <= 0) return;
        var box = Rect.Between(new Vector2(left, baseline + line.Descent) * area.Unit, new Vector2(right, top) * area.Unit);
        // The first box replaces the default value, because a union with it would include the
        // origin.
        layout.Bounds = layout.Bounds == default ? box : Rect.Between(Vector2.Min(layout.Bounds.Min, box.Min), Vector2.Max(layout.Bounds.Max, box.Max));
    }

    /// <summary>Places the characters of a line on the shown page, and returns their number.</summary>
    static int PlaceUnits(TextComposer composer, ReadOnlySpan<TextComposer.Unit> units, float left, float extraSpace, float baseline, in TextComposer.Line line, int lineIndex, int page, float scale, TextLayout layout, ref PartList materials)
    {
        // In right-to-left text, spaces at the end of a line extend beyond its left edge.
        float pen = composer.RightToLeft ? left - line.Trailing : left;
        int contentCount = SortVisually(composer, units, composer.RightToLeft), characters = 0;
        foreach (int unitIndex in visualOrder)
        {
            ref readonly var unit = ref units[unitIndex];
            // Only the plain space is widened, not tabs or other spaces. This test has to match
            // the one in CountGaps, which determines the divisor of the extra space.
            float advance = unit.Advance + (extraSpace > 0 && composer.StyledText.Codes[unit.First] == ' ' ? extraSpace : 0);
            PlaceUnit(composer, unit, pen, advance, baseline, line, lineIndex, page, scale, layout, ref materials);
            // Comes after PlaceUnit, which resets the character that the rules are added to.
            // Spaces at the end of the line get no underline.
            if (unitIndex < contentCount) AddRules(composer, unit, new Vector2(pen, baseline), advance, layout, ref materials);
            pen += advance;
            characters += unit.Count;
        }
        return characters;
    }

    /// <summary>Characters on other pages get no position, which saves time, because a book has many of them.</summary>
    static int SkipUnits(TextComposer composer, ReadOnlySpan<TextComposer.Unit> units, int lineIndex, int page, TextLayout layout)
    {
        if (units.Length == 0) return 0;
        int first = units[0].First, end = units[^1].First + units[^1].Count;
        var characters = CollectionsMarshal.AsSpan(layout.Characters);
        for (int i = first; i < end; i++)
            characters[i] = new TextLayout.Character { Code = composer.StyledText.Codes[i], source = composer.StyledText.SourceIndices[i], line = lineIndex, page = page };
        return end - first;
    }

    /// <summary>Sorts the units of a line from left to right, and returns how many come before the spaces at its end. Units that run against the text keep their own order; those spaces follow the text.</summary>
    static int SortVisually(TextComposer composer, ReadOnlySpan<TextComposer.Unit> units, bool rightToLeft)
    {
        visualOrder.Clear();
        // Units without width, such as a line break, are skipped together with the spaces, so that
        // they do not hide spaces in front of them.
        int contentCount = units.Length;
        while (contentCount > 0 && (units[contentCount - 1].Advance == 0 || LineBreaks.IsSpace(composer.StyledText.Codes[units[contentCount - 1].First]))) contentCount--;
        // Runs against the text are added backwards, and right-to-left text is then reversed as a
        // whole, which turns those runs round again. For left-to-right a, d around right-to-left
        // B, C, the order is a C B d. For right-to-left A, B followed by 1, 2 and a space, the
        // list A B 2 1 space becomes space 1 2 B A.
        for (int i = 0; i < units.Length;)
        {
            int end = i + 1;
            bool isReversed = i < contentCount && units[i].RightToLeft != rightToLeft;
            while (isReversed && end < contentCount && units[end].RightToLeft != rightToLeft) end++;
            for (int n = end - 1; n >= i; n--) visualOrder.Add(n);
            i = end;
        }
        if (rightToLeft) visualOrder.Reverse();
        return contentCount;
    }

    /// <summary>
    /// Counts the spaces that have something with width after them. "a b" with two more spaces at
    /// its end has 1 gap, not 3.
    /// </summary>
    static int CountGaps(TextComposer composer, ReadOnlySpan<TextComposer.Unit> units)
    {
        int gaps = 0, innerGaps = 0;
        foreach (var unit in units)
            if (composer.StyledText.Codes[unit.First] == ' ') gaps++;
            else if (unit.Advance > 0) innerGaps = gaps;
        return innerGaps;
    }

    static void PlaceUnit(TextComposer composer, in TextComposer.Unit unit, float left, float advance, float baseline, in TextComposer.Line line, int lineIndex, int page, float scale, TextLayout layout, ref PartList materials)
    {
        var style = composer.StyledText.Styles[composer.StyledText.StyleIndices[unit.First]];
        var characters = CollectionsMarshal.AsSpan(layout.Characters);
        for (int i = 0; i < unit.Count; i++)
        {
            // The characters of a unit share its width equally, from the right if it runs right to
            // left. With a width of 9 and 3 such characters, the first one covers 6 to 9.
            int position = unit.RightToLeft ? unit.Count - 1 - i : i;
            characters[unit.First + i] = new TextLayout.Character
            {
                Code = composer.StyledText.Codes[unit.First + i], source = composer.StyledText.SourceIndices[unit.First + i], line = lineIndex, page = page,
                left = (left + advance * position / unit.Count) * scale, right = (left + advance * (position + 1) / unit.Count) * scale,
                baseline = baseline * scale, top = (baseline + line.ascent) * scale, bottom = (baseline + line.Descent) * scale,
                size = style.Size * scale, colour = style.Colour,
            };
        }
        var glyphs = CollectionsMarshal.AsSpan(composer.PlacedGlyphs).Slice(unit.FirstGlyph, unit.GlyphCount);
        // A single glyph needs no agreement with others and can start looking at page 0.
        int commonPage = glyphs.Length > 1 ? FindCommonPage(glyphs) : 0;
        foreach (ref readonly var glyph in glyphs)
        {
            var location = GlyphAtlas.Find(glyph.Face, glyph.Glyph, glyph.Weight, commonPage);
            if (location.Page < 0) continue;
            // Use counts four vertices, so each call needs exactly one quad. Glyphs without a
            // location are skipped before it for this reason.
            int part = materials.Use(GlyphMaterials.Find(style.Material ?? style.Font.Material, location.Page));
            ref var character = ref characters[glyph.Character];
            character.visible = true;
            character.material = part;
            character.corners += 4;
            quads.Add(new GlyphQuad(part, glyph.Character, glyph.Offset + new Vector2(left, baseline), style.Size, location.Box, location.Uv, glyph.IsSlanted ? Slant : 0));
        }
    }

    /// <summary>Finds a page of the atlas that has all glyphs of a character, so that it can be drawn and coloured as one.</summary>
    static int FindCommonPage(ReadOnlySpan<TextComposer.PlacedGlyph> glyphs)
    {
        int commonPage = 0;
        for (int i = 0; i < glyphs.Length; i++)
        {
            int page = GlyphAtlas.Find(glyphs[i].Face, glyphs[i].Glyph, glyphs[i].Weight, commonPage).Page;
            // The search starts again only when the page has risen, and ends after a pass in which
            // no glyph needs a higher one.
            if (page <= commonPage) continue;
            // The glyphs before this one have to be on the same page.
            commonPage = page;
            i = -1;
        }
        return commonPage;
    }

    /// <summary>Adds underline and strikethrough. They belong to the character and have its colour.</summary>
    static void AddRules(TextComposer composer, in TextComposer.Unit unit, Vector2 position, float advance, TextLayout layout, ref PartList materials)
    {
        var style = composer.StyledText.Styles[composer.StyledText.StyleIndices[unit.First]];
        if (!style.IsUnderlined && !style.IsStruckThrough) return;
        // The character of the last glyph was the last to get a quad. Giving the rules to it keeps
        // the quads of one character together, as BuildMesh expects.
        int owner = unit.GlyphCount > 0 ? composer.PlacedGlyphs[unit.FirstGlyph + unit.GlyphCount - 1].Character : unit.First;
        ref var character = ref CollectionsMarshal.AsSpan(layout.Characters)[owner];
        // A character with glyphs keeps its material, so that its rules land in the same part,
        // directly behind its glyphs. Vertex and corners can then describe them as one range.
        var material = character.visible ? layout.Parts[character.material].Material : GlyphMaterials.Find(style.Material ?? style.Font.Material, 0);
        character.visible = true;
        if (style.IsUnderlined) Add(UnderlinePosition, ref character, ref materials);
        if (style.IsStruckThrough) Add(StrikethroughPosition, ref character, ref materials);

        void Add(float height, ref TextLayout.Character character, ref PartList materials)
        {
            character.material = materials.Use(material);
            character.corners += 4;
            // The width is divided by the font size because BuildMesh multiplies the box by it: an
            // advance of 30 at size 20 is 1.5. It includes the extra space of justified lines, so
            // the rule has no holes there.
            var rule = GlyphAtlas.GetRule(advance / style.Size, height);
            quads.Add(new GlyphQuad(character.material, owner, position, style.Size, rule.Box, rule.Uv, 0));
        }
    }

    /// <summary>Materials in the order in which the text first needs them, with the number of their vertices.</summary>
    ref struct PartList(List<TextLayout.Part> parts)
    {
        /// <summary>
        /// Number of parts in use; entries behind it are left from the last layout. The struct is
        /// passed by reference, since a copy would lose this count.
        /// </summary>
        int used;

        public int Use(Material material)
        {
            for (int i = 0; i < used; i++)
                if (parts[i].Material == material)
                {
                    parts[i] = parts[i] with { Count = parts[i].Count + 4 };
                    return i;
                }
            // The first vertex stays 0 until Finish, because the parts in front can still grow.
            var part = new TextLayout.Part(material, 0, 4);
            if (used < parts.Count) parts[used] = part;
            else parts.Add(part);
            return used++;
        }

        /// <summary>
        /// Turns the counts into consecutive ranges: 8, 4 and 12 vertices begin at 0, 8 and 12.
        /// </summary>
        public readonly void Finish()
        {
            parts.RemoveRange(used, parts.Count - used);
            int first = 0;
            for (int i = 0; i < used; i++)
            {
                parts[i] = parts[i] with { First = first };
                first += parts[i].Count;
            }
        }
    }

    static void BuildMesh(TextLayout layout, Mesh mesh, float unit)
    {
        int count = quads.Count * 4;
        // Lists that shrink or grow keep old values. Positions and Uv are overwritten below and
        // Uv2 is cleared, while Colours only gets its size here.
        CollectionsMarshal.SetCount(mesh.Positions, count);
        CollectionsMarshal.SetCount(mesh.Colours, count);
        CollectionsMarshal.SetCount(mesh.Uv, count);
        CollectionsMarshal.SetCount(mesh.Uv2, count);
        // The next free vertex of each part. Quads come in the order of placement but are stored
        // by part: for parts 0, 1, 0 with 8 and 4 vertices, they begin at 0, 8 and 4.
        Span<int> next = stackalloc int[layout.Parts.Count];
        for (int i = 0; i < next.Length; i++) next[i] = layout.Parts[i].First;
        var positions = CollectionsMarshal.AsSpan(mesh.Positions);
        var uv = CollectionsMarshal.AsSpan(mesh.Uv);
        var characters = CollectionsMarshal.AsSpan(layout.Characters);
        // The glyphs of a character follow each other, and so do their vertices.
        int last = -1;
        foreach (ref readonly var quad in CollectionsMarshal.AsSpan(quads))
        {
            int vertex = next[quad.Part];
            next[quad.Part] += 4;
            if (quad.Character != last) characters[quad.Character].Vertex = vertex;
            last = quad.Character;
            for (int corner = 0; corner < 4; corner++)
            {
                // Gives (0, 0), (0, 1), (1, 1) and (1, 0) for the corners 0 to 3, which is the
                // order that TextLayout.Character promises.
                var side = new Vector2(corner >> 1, (corner + 1 >> 1) & 1);
                var point = quad.Box.Min + quad.Box.Size * side;
                // Slants around the baseline: a point 0.7 above it moves 0.14 to the right, and
                // points below it move left. The texture coordinates stay upright.
                point.X += point.Y * quad.Shear;
                positions[vertex + corner] = new Vector3((quad.Origin + point * quad.Size) * unit, 0);
                uv[vertex + corner] = new Vector4(quad.Uv.Min + quad.Uv.Size * side, 0, 0);
            }
        }
        CollectionsMarshal.AsSpan(mesh.Uv2).Clear();
        SetIndices(layout, mesh);
    }

    /// <summary>
    /// Reuses the parts that the mesh already has, and adds or removes only the difference. Part i
    /// of the mesh draws part i of the layout.
    /// </summary>
    static void SetIndices(TextLayout layout, Mesh mesh)
    {
        while (mesh.Parts.Count > layout.Parts.Count) mesh.Parts.RemoveAt(mesh.Parts.Count - 1);
        for (int i = 0; i < layout.Parts.Count; i++)
        {
            var part = i < mesh.Parts.Count ? mesh.Parts[i] : mesh.AddPart(Primitive.Quads);
            CollectionsMarshal.SetCount(part.Indices, layout.Parts[i].Count);
            var indices = CollectionsMarshal.AsSpan(part.Indices);
            for (int n = 0; n < indices.Length; n++) indices[n] = layout.Parts[i].First + n;
        }
    }
}
