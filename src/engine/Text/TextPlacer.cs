using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The area of a text, and its alignment there. Without an area, the text is placed at its node's origin.</summary>
record struct TextBounds
{
    /// <summary>In units of the text.</summary>
    public Rect Box;
    public bool IsBound;
    /// <summary>Size of a text unit in the node's local units.</summary>
    public float Unit;
    public AlignVertical Vertical;
    /// <summary>The only page to show; 0 shows everything.</summary>
    public int Page;
}

/// <summary>Places lines in the text's area and builds the mesh of all glyphs.</summary>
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

    record struct GlyphQuad(int Part, int Character, Vector2 Origin, float Size, Rect Box, Rect Uv, float Shear);

    static readonly List<GlyphQuad> quads = [];
    static readonly List<int> visualOrder = [];

    public static void Place(TextComposer composer, in TextBounds area, TextLayout layout, Mesh mesh)
    {
        layout.Clear();
        quads.Clear();
        foreach (var link in composer.styledText.links) layout.links.Add(link);
        CollectionsMarshal.SetCount(layout.characters, composer.styledText.codes.Count);
        CountWords(composer.styledText, layout);
        var materials = new PartList(layout.parts);
        int shownPage = Math.Max(area.Page, 1);
        for (int first = 0, page = 1; first < composer.lines.Count; page++)
        {
            int end = FindPageEnd(composer, first, area);
            float y = GetTop(composer, first, end, area);
            for (int i = first; i < end; i++)
            {
                PlaceLine(composer, i, y, page, page == shownPage, area, layout, ref materials);
                y -= composer.lines[i].height;
            }
            layout.pages = page;
            first = end;
        }
        materials.Finish();
        BuildMesh(layout, mesh, area.Unit);
    }

    static void CountWords(StyledText text, TextLayout layout)
    {
        bool isInWord = false;
        foreach (int code in text.codes)
        {
            bool isSpace = LineBreaks.IsSpace(code) || code == '\n';
            if (code != '\n' && isSpace) layout.spaces++;
            if (!isSpace && !isInWord) layout.words++;
            isInWord = !isSpace;
        }
    }

    static int FindPageEnd(TextComposer composer, int first, in TextBounds area)
    {
        if (area.Page == 0) return composer.lines.Count;
        float height = 0;
        for (int i = first; i < composer.lines.Count; i++)
        {
            var line = composer.lines[i];
            if (i > first && (line.beginsPage || area.IsBound && height + line.ascent - line.descent > area.Box.Height + 0.02f)) return i;
            height += line.height;
        }
        return composer.lines.Count;
    }

    /// <summary>Returns the upper edge of a page's first line.</summary>
    static float GetTop(TextComposer composer, int first, int end, in TextBounds area)
    {
        float height = 0;
        for (int i = first; i < end; i++) height += i == end - 1 ? composer.lines[i].ascent - composer.lines[i].descent : composer.lines[i].height;
        float ascent = composer.lines[first].ascent, middle = area.Box.Y + area.Box.Height / 2;
        return area.Vertical switch
        {
            AlignVertical.Top => area.Box.Top,
            AlignVertical.Bottom => area.Box.Y + height,
            AlignVertical.Baseline => middle + ascent,
            AlignVertical.Midline => middle + ascent - HalfCapital * composer.styledText.styles[0].size + (height - composer.lines[end - 1].ascent + composer.lines[end - 1].descent) / 2,
            _ => middle + height / 2,
        };
    }

    static void PlaceLine(TextComposer composer, int lineIndex, float top, int page, bool isShown, in TextBounds area, TextLayout layout, ref PartList materials)
    {
        var line = composer.lines[lineIndex];
        var units = CollectionsMarshal.AsSpan(composer.units)[line.first..line.end];
        float baseline = top - line.ascent;
        int firstCharacter = units.Length > 0 ? units[0].first : composer.styledText.codes.Count;
        float freeWidth = (area.IsBound ? area.Box.Width : 0) - line.width - line.indent, extraSpace = 0;
        var align = units.Length > 0 ? composer.styledText.styles[composer.styledText.styleIndices[firstCharacter]].align : Align.Left;
        if (align == Align.Justified)
        {
            if (!line.endsParagraph && area.IsBound) extraSpace = freeWidth / Math.Max(CountGaps(composer, units), 1);
            align = composer.rightToLeft ? Align.Right : Align.Left;
        }
        float left = area.Box.X + (composer.rightToLeft ? 0 : line.indent) + (extraSpace > 0 ? 0 : align switch { Align.Center => freeWidth / 2, Align.Right => freeWidth, _ => 0 });
        int characters = isShown
            ? PlaceUnits(composer, units, left, extraSpace, baseline, line, lineIndex, page, area.Unit, layout, ref materials)
            : SkipUnits(composer, units, lineIndex, page, layout);
        float right = left + line.width + (extraSpace > 0 ? freeWidth : 0);
        layout.lines.Add(new TextLayout.Line
        {
            first = firstCharacter, count = characters, page = page,
            baseline = baseline * area.Unit, top = top * area.Unit, bottom = (baseline + line.descent) * area.Unit,
            left = left * area.Unit, right = right * area.Unit,
        });
        if (!isShown || line.width <= 0) return;
        var box = Rect.Between(new Vector2(left, baseline + line.descent) * area.Unit, new Vector2(right, top) * area.Unit);
        layout.bounds = layout.bounds == default ? box : Rect.Between(Vector2.Min(layout.bounds.Min, box.Min), Vector2.Max(layout.bounds.Max, box.Max));
    }

    /// <summary>Returns the number of characters.</summary>
    static int PlaceUnits(TextComposer composer, ReadOnlySpan<TextComposer.Unit> units, float left, float extraSpace, float baseline, in TextComposer.Line line, int lineIndex, int page, float scale, TextLayout layout, ref PartList materials)
    {
        // In right-to-left text, spaces at the end of a line extend beyond its left edge.
        float pen = composer.rightToLeft ? left - line.trailing : left;
        int contentCount = SortVisually(composer, units, composer.rightToLeft), characters = 0;
        foreach (int unitIndex in visualOrder)
        {
            ref readonly var unit = ref units[unitIndex];
            float advance = unit.advance + (extraSpace > 0 && composer.styledText.codes[unit.first] == ' ' ? extraSpace : 0);
            PlaceUnit(composer, unit, pen, advance, baseline, line, lineIndex, page, scale, layout, ref materials);
            if (unitIndex < contentCount) AddRules(composer, unit, new Vector2(pen, baseline), advance, layout, ref materials);
            pen += advance;
            characters += unit.count;
        }
        return characters;
    }

    /// <summary>Characters on other pages only need their line and page, because a book has many of them.</summary>
    static int SkipUnits(TextComposer composer, ReadOnlySpan<TextComposer.Unit> units, int lineIndex, int page, TextLayout layout)
    {
        if (units.Length == 0) return 0;
        int first = units[0].first, end = units[^1].first + units[^1].count;
        var characters = CollectionsMarshal.AsSpan(layout.characters);
        for (int i = first; i < end; i++)
            characters[i] = new TextLayout.Character { code = composer.styledText.codes[i], source = composer.styledText.sourceIndices[i], line = lineIndex, page = page };
        return end - first;
    }

    /// <summary>Sorts the units of a line from left to right, and returns how many come before the spaces at its end. Units that run against the text keep their own order; those spaces follow the text.</summary>
    static int SortVisually(TextComposer composer, ReadOnlySpan<TextComposer.Unit> units, bool rightToLeft)
    {
        visualOrder.Clear();
        int contentCount = units.Length;
        while (contentCount > 0 && (units[contentCount - 1].advance == 0 || LineBreaks.IsSpace(composer.styledText.codes[units[contentCount - 1].first]))) contentCount--;
        for (int i = 0; i < units.Length;)
        {
            int end = i + 1;
            bool isReversed = i < contentCount && units[i].rightToLeft != rightToLeft;
            while (isReversed && end < contentCount && units[end].rightToLeft != rightToLeft) end++;
            for (int n = end - 1; n >= i; n--) visualOrder.Add(n);
            i = end;
        }
        if (rightToLeft) visualOrder.Reverse();
        return contentCount;
    }

    static int CountGaps(TextComposer composer, ReadOnlySpan<TextComposer.Unit> units)
    {
        int gaps = 0, innerGaps = 0;
        foreach (var unit in units)
            if (composer.styledText.codes[unit.first] == ' ') gaps++;
            else if (unit.advance > 0) innerGaps = gaps;
        return innerGaps;
    }

    static void PlaceUnit(TextComposer composer, in TextComposer.Unit unit, float left, float advance, float baseline, in TextComposer.Line line, int lineIndex, int page, float scale, TextLayout layout, ref PartList materials)
    {
        var style = composer.styledText.styles[composer.styledText.styleIndices[unit.first]];
        var characters = CollectionsMarshal.AsSpan(layout.characters);
        for (int i = 0; i < unit.count; i++)
        {
            int position = unit.rightToLeft ? unit.count - 1 - i : i;
            characters[unit.first + i] = new TextLayout.Character
            {
                code = composer.styledText.codes[unit.first + i], source = composer.styledText.sourceIndices[unit.first + i], line = lineIndex, page = page,
                left = (left + advance * position / unit.count) * scale, right = (left + advance * (position + 1) / unit.count) * scale,
                baseline = baseline * scale, top = (baseline + line.ascent) * scale, bottom = (baseline + line.descent) * scale,
                size = style.size * scale, colour = style.colour,
            };
        }
        var glyphs = CollectionsMarshal.AsSpan(composer.placedGlyphs).Slice(unit.firstGlyph, unit.glyphCount);
        int commonPage = glyphs.Length > 1 ? FindCommonPage(glyphs) : 0;
        foreach (ref readonly var glyph in glyphs)
        {
            var location = GlyphAtlas.Find(glyph.Face, glyph.Glyph, glyph.Weight, commonPage);
            if (location.Page < 0) continue;
            int part = materials.Use(GlyphMaterials.Find(style.material ?? style.font.material, location.Page));
            ref var character = ref characters[glyph.Character];
            character.visible = true;
            character.material = part;
            character.corners += 4;
            quads.Add(new GlyphQuad(part, glyph.Character, glyph.Offset + new Vector2(left, baseline), style.size, location.Box, location.Uv, glyph.IsSlanted ? Slant : 0));
        }
    }

    /// <summary>Finds a page of the atlas that has all glyphs of a character, so that it can be drawn and coloured as one.</summary>
    static int FindCommonPage(ReadOnlySpan<TextComposer.PlacedGlyph> glyphs)
    {
        int commonPage = 0;
        for (int i = 0; i < glyphs.Length; i++)
        {
            int page = GlyphAtlas.Find(glyphs[i].Face, glyphs[i].Glyph, glyphs[i].Weight, commonPage).Page;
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
        var style = composer.styledText.styles[composer.styledText.styleIndices[unit.first]];
        if (!style.isUnderlined && !style.isStruckThrough) return;
        int owner = unit.glyphCount > 0 ? composer.placedGlyphs[unit.firstGlyph + unit.glyphCount - 1].Character : unit.first;
        ref var character = ref CollectionsMarshal.AsSpan(layout.characters)[owner];
        var material = character.visible ? layout.parts[character.material].Material : GlyphMaterials.Find(style.material ?? style.font.material, 0);
        character.visible = true;
        if (style.isUnderlined) Add(UnderlinePosition, ref character, ref materials);
        if (style.isStruckThrough) Add(StrikethroughPosition, ref character, ref materials);

        void Add(float height, ref TextLayout.Character character, ref PartList materials)
        {
            character.material = materials.Use(material);
            character.corners += 4;
            var rule = GlyphAtlas.GetRule(advance / style.size, height);
            quads.Add(new GlyphQuad(character.material, owner, position, style.size, rule.Box, rule.Uv, 0));
        }
    }

    /// <summary>Materials in the order in which the text first needs them, with the number of their vertices.</summary>
    ref struct PartList(List<TextLayout.Part> parts)
    {
        int used;

        public int Use(Material material)
        {
            for (int i = 0; i < used; i++)
                if (parts[i].Material == material)
                {
                    parts[i] = parts[i] with { Count = parts[i].Count + 4 };
                    return i;
                }
            var part = new TextLayout.Part(material, 0, 4);
            if (used < parts.Count) parts[used] = part;
            else parts.Add(part);
            return used++;
        }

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
        CollectionsMarshal.SetCount(mesh.positions, count);
        CollectionsMarshal.SetCount(mesh.colours, count);
        CollectionsMarshal.SetCount(mesh.uv, count);
        CollectionsMarshal.SetCount(mesh.uv2, count);
        Span<int> next = stackalloc int[layout.parts.Count];
        for (int i = 0; i < next.Length; i++) next[i] = layout.parts[i].First;
        var positions = CollectionsMarshal.AsSpan(mesh.positions);
        var uv = CollectionsMarshal.AsSpan(mesh.uv);
        var characters = CollectionsMarshal.AsSpan(layout.characters);
        // The glyphs of a character follow each other, and so do their vertices.
        int last = -1;
        foreach (ref readonly var quad in CollectionsMarshal.AsSpan(quads))
        {
            int vertex = next[quad.Part];
            next[quad.Part] += 4;
            if (quad.Character != last) characters[quad.Character].vertex = vertex;
            last = quad.Character;
            for (int corner = 0; corner < 4; corner++)
            {
                var side = new Vector2(corner >> 1, (corner + 1 >> 1) & 1);
                var point = quad.Box.Min + quad.Box.Size * side;
                point.X += point.Y * quad.Shear;
                positions[vertex + corner] = new Vector3((quad.Origin + point * quad.Size) * unit, 0);
                uv[vertex + corner] = new Vector4(quad.Uv.Min + quad.Uv.Size * side, 0, 0);
            }
        }
        CollectionsMarshal.AsSpan(mesh.uv2).Clear();
        SetIndices(layout, mesh);
    }

    static void SetIndices(TextLayout layout, Mesh mesh)
    {
        while (mesh.parts.Count > layout.parts.Count) mesh.parts.RemoveAt(mesh.parts.Count - 1);
        for (int i = 0; i < layout.parts.Count; i++)
        {
            var part = i < mesh.parts.Count ? mesh.parts[i] : mesh.AddPart(Primitive.Quads);
            CollectionsMarshal.SetCount(part.indices, layout.parts[i].Count);
            var indices = CollectionsMarshal.AsSpan(part.indices);
            for (int n = 0; n < indices.Length; n++) indices[n] = layout.parts[i].First + n;
        }
    }
}
