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
    const float Slant = 0.2f;
    /// <summary>Half the height of capital letters, as a fraction of the em.</summary>
    const float HalfCapital = 0.357f;
    /// <summary>Height of underlines above the baseline, as a fraction of the em.</summary>
    const float Under = -0.13f;
    /// <summary>Height of strikethroughs above the baseline, as a fraction of the em.</summary>
    const float Through = 0.27f;

    record struct Corners(int Part, int Character, Vector2 Place, float Size, Rect Box, Rect Uv, float Lean);

    static readonly List<Corners> quads = [];
    static readonly List<int> arranged = [];

    public static void Place(TextComposer text, in TextBounds room, TextLayout layout, Mesh mesh)
    {
        layout.Clear();
        quads.Clear();
        foreach (var link in text.text.links) layout.links.Add(link);
        CollectionsMarshal.SetCount(layout.characters, text.text.codes.Count);
        Count(text.text, layout);
        var materials = new PartList(layout.parts);
        int shown = Math.Max(room.Page, 1);
        for (int first = 0, page = 1; first < text.lines.Count; page++)
        {
            int end = EndOfPage(text, first, room);
            float y = Top(text, first, end, room);
            for (int i = first; i < end; i++)
            {
                PlaceLine(text, i, y, page, page == shown, room, layout, ref materials);
                y -= text.lines[i].height;
            }
            layout.pages = page;
            first = end;
        }
        materials.Finish();
        Fill(layout, mesh, room.Unit);
    }

    static void Count(StyledText text, TextLayout layout)
    {
        bool inWord = false;
        foreach (int code in text.codes)
        {
            bool space = LineBreaks.IsSpace(code) || code == '\n';
            if (code != '\n' && space) layout.spaces++;
            if (!space && !inWord) layout.words++;
            inWord = !space;
        }
    }

    static int EndOfPage(TextComposer text, int first, in TextBounds room)
    {
        if (room.Page == 0) return text.lines.Count;
        float height = 0;
        for (int i = first; i < text.lines.Count; i++)
        {
            var line = text.lines[i];
            if (i > first && (line.beginsPage || room.IsBound && height + line.ascent - line.descent > room.Box.Height + 0.02f)) return i;
            height += line.height;
        }
        return text.lines.Count;
    }

    /// <summary>Upper edge of a page's first line.</summary>
    static float Top(TextComposer text, int first, int end, in TextBounds room)
    {
        float height = 0;
        for (int i = first; i < end; i++) height += i == end - 1 ? text.lines[i].ascent - text.lines[i].descent : text.lines[i].height;
        float ascent = text.lines[first].ascent, middle = room.Box.Y + room.Box.Height / 2;
        return room.Vertical switch
        {
            AlignVertical.Top => room.Box.Top,
            AlignVertical.Bottom => room.Box.Y + height,
            AlignVertical.Baseline => middle + ascent,
            AlignVertical.Midline => middle + ascent - HalfCapital * text.text.styles[0].size + (height - text.lines[end - 1].ascent + text.lines[end - 1].descent) / 2,
            _ => middle + height / 2,
        };
    }

    static void PlaceLine(TextComposer text, int index, float top, int page, bool shown, in TextBounds room, TextLayout layout, ref PartList materials)
    {
        var line = text.lines[index];
        var units = CollectionsMarshal.AsSpan(text.units)[line.first..line.end];
        float baseline = top - line.ascent;
        int firstCharacter = units.Length > 0 ? units[0].first : text.text.codes.Count;
        float free = (room.IsBound ? room.Box.Width : 0) - line.width - line.indent, stretch = 0;
        var align = units.Length > 0 ? text.text.styles[text.text.styleOf[firstCharacter]].align : Align.Left;
        if (align == Align.Justified)
        {
            if (!line.endsParagraph && room.IsBound) stretch = free / Math.Max(Gaps(text, units), 1);
            align = text.rightToLeft ? Align.Right : Align.Left;
        }
        float left = room.Box.X + (text.rightToLeft ? 0 : line.indent) + (stretch > 0 ? 0 : align switch { Align.Center => free / 2, Align.Right => free, _ => 0 });
        int characters = shown
            ? PlaceUnits(text, units, left, stretch, baseline, line, index, page, room.Unit, layout, ref materials)
            : PassBy(text, units, index, page, layout);
        float right = left + line.width + (stretch > 0 ? free : 0);
        layout.lines.Add(new TextLayout.Line
        {
            first = firstCharacter, count = characters, page = page,
            baseline = baseline * room.Unit, top = top * room.Unit, bottom = (baseline + line.descent) * room.Unit,
            left = left * room.Unit, right = right * room.Unit,
        });
        if (!shown || line.width <= 0) return;
        var box = Rect.Between(new Vector2(left, baseline + line.descent) * room.Unit, new Vector2(right, top) * room.Unit);
        layout.bounds = layout.bounds == default ? box : Rect.Between(Vector2.Min(layout.bounds.Min, box.Min), Vector2.Max(layout.bounds.Max, box.Max));
    }

    /// <summary>Returns the number of characters.</summary>
    static int PlaceUnits(TextComposer text, ReadOnlySpan<TextComposer.Unit> units, float left, float stretch, float baseline, in TextComposer.Line line, int index, int page, float scale, TextLayout layout, ref PartList materials)
    {
        // In right-to-left text, spaces at the end of a line extend beyond its left edge.
        float pen = text.rightToLeft ? left - line.trailing : left;
        int seen = Arrange(text, units, text.rightToLeft), characters = 0;
        foreach (int place in arranged)
        {
            ref readonly var unit = ref units[place];
            float advance = unit.advance + (stretch > 0 && text.text.codes[unit.first] == ' ' ? stretch : 0);
            PlaceUnit(text, unit, pen, advance, baseline, line, index, page, scale, layout, ref materials);
            if (place < seen) Rule(text, unit, new Vector2(pen, baseline), advance, layout, ref materials);
            pen += advance;
            characters += unit.count;
        }
        return characters;
    }

    /// <summary>Characters on other pages only need their line and page, because a book has many of them.</summary>
    static int PassBy(TextComposer text, ReadOnlySpan<TextComposer.Unit> units, int index, int page, TextLayout layout)
    {
        if (units.Length == 0) return 0;
        int first = units[0].first, end = units[^1].first + units[^1].count;
        var characters = CollectionsMarshal.AsSpan(layout.characters);
        for (int i = first; i < end; i++)
            characters[i] = new TextLayout.Character { code = text.text.codes[i], source = text.text.sourceOf[i], line = index, page = page };
        return end - first;
    }

    /// <summary>Sorts the units of a line from left to right, and returns how many come before the spaces at its end. Units that run against the text keep their own order; those spaces follow the text.</summary>
    static int Arrange(TextComposer text, ReadOnlySpan<TextComposer.Unit> units, bool rightToLeft)
    {
        arranged.Clear();
        int seen = units.Length;
        while (seen > 0 && (units[seen - 1].advance == 0 || LineBreaks.IsSpace(text.text.codes[units[seen - 1].first]))) seen--;
        for (int i = 0; i < units.Length;)
        {
            int end = i + 1;
            bool against = i < seen && units[i].rightToLeft != rightToLeft;
            while (against && end < seen && units[end].rightToLeft != rightToLeft) end++;
            for (int n = end - 1; n >= i; n--) arranged.Add(n);
            i = end;
        }
        if (rightToLeft) arranged.Reverse();
        return seen;
    }

    static int Gaps(TextComposer text, ReadOnlySpan<TextComposer.Unit> units)
    {
        int gaps = 0, seen = 0;
        foreach (var unit in units)
            if (text.text.codes[unit.first] == ' ') gaps++;
            else if (unit.advance > 0) seen = gaps;
        return seen;
    }

    static void PlaceUnit(TextComposer text, in TextComposer.Unit unit, float left, float advance, float baseline, in TextComposer.Line line, int index, int page, float scale, TextLayout layout, ref PartList materials)
    {
        var style = text.text.styles[text.text.styleOf[unit.first]];
        var characters = CollectionsMarshal.AsSpan(layout.characters);
        for (int i = 0; i < unit.count; i++)
        {
            int place = unit.rightToLeft ? unit.count - 1 - i : i;
            characters[unit.first + i] = new TextLayout.Character
            {
                code = text.text.codes[unit.first + i], source = text.text.sourceOf[unit.first + i], line = index, page = page,
                left = (left + advance * place / unit.count) * scale, right = (left + advance * (place + 1) / unit.count) * scale,
                baseline = baseline * scale, top = (baseline + line.ascent) * scale, bottom = (baseline + line.descent) * scale,
                size = style.size * scale, colour = style.colour,
            };
        }
        var pieces = CollectionsMarshal.AsSpan(text.pieces).Slice(unit.piece, unit.pieces);
        int common = pieces.Length > 1 ? CommonPage(pieces) : 0;
        foreach (ref readonly var piece in pieces)
        {
            var place = GlyphAtlas.Find(piece.Face, piece.Glyph, piece.Weight, common);
            if (place.Page < 0) continue;
            int part = materials.Use(GlyphMaterials.Find(style.material ?? style.font.material, place.Page));
            ref var character = ref characters[piece.Character];
            character.visible = true;
            character.material = part;
            character.corners += 4;
            quads.Add(new Corners(part, piece.Character, piece.Offset + new Vector2(left, baseline), style.size, place.Box, place.Uv, piece.Leans ? Slant : 0));
        }
    }

    /// <summary>Finds a page of the atlas that has all glyphs of a character, so that it can be drawn and coloured as one.</summary>
    static int CommonPage(ReadOnlySpan<TextComposer.Piece> pieces)
    {
        int common = 0;
        for (int i = 0; i < pieces.Length; i++)
        {
            int page = GlyphAtlas.Find(pieces[i].Face, pieces[i].Glyph, pieces[i].Weight, common).Page;
            if (page <= common) continue;
            // The glyphs before this one have to be on the same page.
            common = page;
            i = -1;
        }
        return common;
    }

    /// <summary>Adds underline and strikethrough. They belong to the character and have its colour.</summary>
    static void Rule(TextComposer text, in TextComposer.Unit unit, Vector2 place, float advance, TextLayout layout, ref PartList materials)
    {
        var style = text.text.styles[text.text.styleOf[unit.first]];
        if (!style.underlined && !style.struck) return;
        int owner = unit.pieces > 0 ? text.pieces[unit.piece + unit.pieces - 1].Character : unit.first;
        ref var character = ref CollectionsMarshal.AsSpan(layout.characters)[owner];
        var material = character.visible ? layout.parts[character.material].Material : GlyphMaterials.Find(style.material ?? style.font.material, 0);
        character.visible = true;
        if (style.underlined) Add(Under, ref character, ref materials);
        if (style.struck) Add(Through, ref character, ref materials);

        void Add(float height, ref TextLayout.Character character, ref PartList materials)
        {
            character.material = materials.Use(material);
            character.corners += 4;
            var rule = GlyphAtlas.Rule(advance / style.size, height);
            quads.Add(new Corners(character.material, owner, place, style.size, rule.Box, rule.Uv, 0));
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

    static void Fill(TextLayout layout, Mesh mesh, float unit)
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
            int at = next[quad.Part];
            next[quad.Part] += 4;
            if (quad.Character != last) characters[quad.Character].vertex = at;
            last = quad.Character;
            for (int corner = 0; corner < 4; corner++)
            {
                var side = new Vector2(corner >> 1, (corner + 1 >> 1) & 1);
                var place = quad.Box.Min + quad.Box.Size * side;
                place.X += place.Y * quad.Lean;
                positions[at + corner] = new Vector3((quad.Place + place * quad.Size) * unit, 0);
                uv[at + corner] = new Vector4(quad.Uv.Min + quad.Uv.Size * side, 0, 0);
            }
        }
        CollectionsMarshal.AsSpan(mesh.uv2).Clear();
        Join(layout, mesh);
    }

    static void Join(TextLayout layout, Mesh mesh)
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
