/*
 * Lays out short texts and inspects the resulting lines, characters, links, pages and mesh
 * vertices. Most tests start from CreateText, which builds a text on its own canvas and lays it
 * out once; after changing a property they call Rebuild, or let the stage step, before they read
 * the layout again. Tests of pixel fonts instead read the font's texture and compare set pixels.
 */
namespace Tests.Engine;

/// <summary>Line breaks, markup, links, pages, writing directions and glyphs. Widths depend on the system's fonts, so the tests compare them with each other.</summary>
public class TextLayoutTests : TestStage
{
    /// <summary>
    /// Without a width the box is 2000 wide, so that these short texts stay on one line unless they
    /// contain a break. The closing Rebuild fills Layout, so callers can read it at once.
    /// </summary>
    static SdfText CreateText(string text, float width = 0)
    {
        var canvas = new Node("Canvas");
        canvas.Add<Canvas>();
        var node = new Node("Text", canvas);
        node.Add(new Rectangle { sizeDelta = new(width > 0 ? width : 2000, 400) });
        var sdfText = (SdfText)node.Add(new SdfText { text = text, size = 40 });
        sdfText.Rebuild();
        return sdfText;
    }

    /// <summary>
    /// Cuts the characters into lines by each line's first index and count. Only line feeds are
    /// trimmed: a space at which a line was broken stays at its end, as in "one two ".
    /// </summary>
    static string[] GetLines(SdfText text) => text.Layout.Lines
        .Select(l => string.Concat(text.Layout.Characters.Skip(l.first).Take(l.count).Select(c => char.ConvertFromUtf32(c.Code))).TrimEnd('\n')).ToArray();

    /// <summary>
    /// The width has room for one more character, so a break that comes too late shows up as well.
    /// An opening bracket would still fit on the first line but must move down with its word, and a
    /// full stop must not begin a line, so it takes the character before it along. The hyphen
    /// allows a break in "well-known" but not in the Russian word.
    /// </summary>
    [Theory]
    [InlineData("one two three", "one two ", "three")]
    [InlineData("one\u00A0two three", "one\u00A0two ", "three")]
    [InlineData("well-known", "well-", "known")]
    [InlineData("стоит по-прежнему", "стоит ", "по-прежнему")]
    [InlineData("日本語の「本」", "日本語の", "「本」")]
    [InlineData("日本語の本。", "日本語の", "本。")]
    [InlineData("สวัสดี\u200Bชาวโลก", "สวัสดี\u200B", "ชาวโลก")]
    [InlineData("a\nb", "a", "b")]
    public void LinesBreakWhereWritingSystemAllows(string text, string first, string second)
    {
        var whole = CreateText(text);
        // Wide enough for one more character.
        float width = MathF.Max(CreateText(first.TrimEnd()).GetPreferredSize().X, CreateText(second).GetPreferredSize().X) + 42;
        Assert.Equal([first, second], GetLines(CreateText(text, width)));
        // Wrapping must also raise the measured height. Text with a line feed is exempt, because
        // it has two lines at either width.
        Assert.True(whole.GetPreferredSize(width: width).Y > whole.GetPreferredSize().Y || text.Contains('\n'));
    }

    [Theory]
    [InlineData("つく。消える。悪くない芝居だ。", "つく。消える。悪くない", "芝居だ。")]
    [InlineData("いい靴をはいて、待ちました。", "いい靴をはいて、", "待ちました。")]
    [InlineData("你好世界你好世界你好世界。", "你好世界你好世界你", "好世界。")]
    [InlineData("In einem Fenster geht ein Licht an.", "In einem Fenster geht ein ", "Licht an.")]
    [InlineData("Derrière lui, la lumière : dix-huit.", "Derrière lui, la lumière : ", "dix-huit.")]
    [InlineData("A light goes on.", "A light goes ", "on.")]
    public void ShortLastLineIsLengthenedIfEnoughTextRemains(string text, string first, string second)
    {
        // The box fits all but the last two characters, so filling the first line as far as
        // possible would leave a scrap such as "an." on the second. The break has to move back by
        // a word or a few characters. In "A light goes on." it stays, since too little text would
        // remain above.
        Assert.Equal([first, second], GetLines(CreateText(text, CreateText(text[..^2]).GetPreferredSize().X + 1)));
    }

    [Fact]
    public void TextWithPreferredSizeDoesNotWrap()
    {
        // The box is exactly as wide as the measured text, so measuring and wrapping must agree,
        // also where bold and italic runs change the widths. Any rounding difference would push
        // the last word down.
        foreach (string text in (string[])["Hamburgefonstiv, the last light", "The <b>quick</b> <i>fox</i>", "你好世界你好世界"])
            Assert.Single(CreateText(text, CreateText(text).GetPreferredSize().X).Layout.Lines);
    }

    [Theory]
    [InlineData(48)]
    [InlineData(64)]
    [InlineData(96)]
    public void OutlinesOfPixelSymbolsAreClosed(int size)
    {
        foreach (string symbolName in (string[])["Circle", "Look", "Notes", "Videotape"])
        {
            var font = Fonts.FindPixel($"Symbols@{size}");
            var text = (BitmapText)new Node(symbolName).Add(new BitmapText { font = font, text = Clv.Symbol.lookup[symbolName] });
            // Bounds is read only for its effect: the mesh must be up to date before its Uv are
            // used below.
            _ = text.Bounds;
            int textureSize = font.Texture.Width;
            // Converts the lowest or highest texture coordinate to a whole pixel. The same size
            // serves both axes, so the atlas must be square. The right and top results lie just
            // past the glyph's last pixel.
            int GetTexturePixel(Func<Vector4, float> getCoordinate, bool isMaximum) => (int)MathF.Round((isMaximum ? text.mesh.Uv.Max(getCoordinate) : text.mesh.Uv.Min(getCoordinate)) * textureSize);
            var (left, bottom, right, top) = (GetTexturePixel(uv => uv.X, false), GetTexturePixel(uv => uv.Y, false), GetTexturePixel(uv => uv.X, true), GetTexturePixel(uv => uv.Y, true));

            // Flood fill from outside: it must not get in.
            var outside = new HashSet<(int x, int y)>();
            // The fill starts diagonally below the glyph's corner, in a margin one pixel wide that
            // lets it run all the way round and try each side.
            var pending = new Stack<(int x, int y)>([(left - 1, bottom - 1)]);
            while (pending.TryPop(out var pixel))
            {
                if (pixel.x < left - 1 || pixel.y < bottom - 1 || pixel.x > right || pixel.y > top) continue;
                // Margin pixels count as empty without a look at the texture, where a neighbouring
                // glyph may be.
                bool isInside = pixel.x >= left && pixel.y >= bottom && pixel.x < right && pixel.y < top;
                // Stops at a set pixel or at one already visited; the latter is what lets the loop
                // end.
                if (isInside && font.Texture.Pixels[pixel.y * textureSize + pixel.x] > 0 || !outside.Add(pixel)) continue;
                foreach (var next in ((int, int)[])[(pixel.x - 1, pixel.y), (pixel.x + 1, pixel.y), (pixel.x, pixel.y - 1), (pixel.x, pixel.y + 1)]) pending.Push(next);
            }
            // This point near the middle must lie within the outline. If the fill has reached it,
            // the outline has a gap.
            Assert.DoesNotContain(((left + right) / 2 + 1, (bottom + top) / 2 + 2), outside);
        }
    }

    [Theory]
    [InlineData("Typewriter")]
    [InlineData("TypewriterLarge")]
    [InlineData("TypewriterLarge@1.25")]
    [InlineData("TypewriterLarge@1.5")]
    [InlineData("TypewriterLarge@2")]
    public void ThaiMarksInPixelFontsDoNotOverlap(string name)
    {
        var font = Fonts.FindPixel(name);
        // Tries 14 letters with 9 marks or pairs of marks, plain and bold: 252 texts per font.
        foreach (char letter in "กขงณนปผฝฟมรสหอ")
            foreach (string marks in (string[])["ี่", "ั้", "ื้", "้ำ", "็", "์", "๊", "ุ", "ู้"])
                foreach (string markup in (string[])["{0}", "<b>{0}</b>"])
                {
                    var text = (BitmapText)new Node(name).Add(new BitmapText { font = font, text = string.Format(markup, letter + marks) });
                    var pixels = text.Glyphs.Select(drawn => GetPixels(text, drawn.Vertex)).ToList();
                    // Compares each pair of glyphs once. They are drawn as separate quads, so one
                    // shared pixel means that a mark touches the letter or another mark.
                    for (int i = 1; i < pixels.Count; i++)
                        for (int j = 0; j < i; j++) Assert.False(pixels[i].Overlaps(pixels[j]), $"{letter}{marks}: glyph {i} overlaps glyph {j}");
                }
    }

    /// <summary>Returns the set pixels of a glyph, at their drawn positions.</summary>
    static HashSet<(int, int)> GetPixels(BitmapText text, int vertex)
    {
        var texture = text.font.Texture;
        // A glyph's vertices start at the given index, and the one two further on is the opposite
        // corner. Positions are multiplied by 10 to turn mesh units into pixels, so sets from
        // different glyphs of a text can be compared.
        var (from, to, position) = (text.mesh.Uv[vertex] * texture.Width, text.mesh.Uv[vertex + 2] * texture.Width, text.mesh.Positions[vertex] * 10);
        var pixels = new HashSet<(int, int)>();
        // Walks the glyph's rectangle in the atlas, but stores each set pixel relative to the
        // drawn position.
        for (int y = 0; y < MathF.Round(to.Y - from.Y); y++)
            for (int x = 0; x < MathF.Round(to.X - from.X); x++)
                if (texture.Pixels[((int)MathF.Round(from.Y) + y) * texture.Width + (int)MathF.Round(from.X) + x] > 0) pixels.Add(((int)MathF.Round(position.X) + x, (int)MathF.Round(position.Y) + y));
        return pixels;
    }

    /// <summary>A Thai character can have two glyphs. After one of them was drawn for another character, other text can fill its page of the atlas.</summary>
    [Fact]
    public void GlyphsOfCharacterShareAtlasPage()
    {
        // This character is also one of the two glyphs of the one set below, so that glyph is
        // already on a page when the other one is needed.
        var thai = CreateText("า");
        thai.weight = 333;
        thai.Rebuild();
        var page = thai.Layout.Parts[0].Material;
        var others = CreateText("Hamburgefonstiv");
        // Each new weight asks for more glyphs. The loop ends when the last part of the other text
        // uses a different material, which means that the first page takes no more of them.
        for (; others.Layout.Parts[^1].Material == page; others.Rebuild()) others.weight++;
        thai.text = "ำ";
        thai.Rebuild();
        // Eight vertices in a single part are two glyphs of four corners each, drawn with one
        // material. Glyphs on different pages would give two parts.
        Assert.Equal(8, Assert.Single(thai.Layout.Parts).Count);
    }

    [Fact]
    public void HigherWeightsAreWiderWithThickerStrokes()
    {
        var text = CreateText("Hamburg");
        // The selector changes the text's weight as it runs, so ToList is needed to run it once,
        // in ascending order, before the results are compared.
        var widths = Enumerable.Range(1, 9).Select(step =>
        {
            text.weight = step * 100;
            return (text.GetPreferredSize().X, text.font.WithWeight(text.weight).StrokeWidth);
        }).ToList();
        // Strokes must grow by more than 5 % per step. The message names the lighter weight of the
        // failing pair.
        for (int i = 1; i < 9; i++) Assert.True(widths[i].X > widths[i - 1].X && widths[i].StrokeWidth > widths[i - 1].StrokeWidth * 1.05f, $"{i * 100}");
    }

    [Fact]
    public void MarkupYieldsTextLinksAndColours()
    {
        // Covers a quoted value with a space, an empty link, a lone "<", closing tags without an
        // opening one, which vanish, and an unknown tag, which stays as text.
        var text = CreateText("a <link=x>b</link><link=\"y z\"></link> <color=#ff000080>c</color> 1 < 2 </link></i><nothing>");
        Assert.Equal("a b c 1 < 2 <nothing>", string.Concat(text.Layout.Characters.Select(c => (char)c.Code)));
        // Positions count characters without markup: "b" is number 2, and the empty link sits
        // before the space at 3 with a count of 0.
        Assert.Equal([("x", 2, 1), ("y z", 3, 0)], text.Layout.Links.Select(l => (l.id, l.first, l.count)));
        Assert.Equal(new Colour(1, 0, 0, 128 / 255f), text.mesh.Colours[text.Layout.Characters[4].Vertex]);
        text.alpha = 0.5f;
        text.Rebuild();
        // The text's alpha multiplies that of the markup: 128 / 255 * 0.5 is about 0.25.
        Assert.Equal(0.25f, text.mesh.Colours[text.Layout.Characters[4].Vertex].A, 0.01f);
    }

    [Fact]
    public void UnderlineEndsWithLastWordOfLine()
    {
        // The width has room for "no one" but not for "one two", so the underlined words fall on
        // two lines.
        var text = CreateText("<material=1>no</material> <u>one two</u>", CreateText("no one").GetPreferredSize().X + 10);
        // The space between the words is at the end of a line, where it is not underlined.
        var rules = text.Layout.Characters.Where(c => c.corners > (char.IsLetter((char)c.Code) ? 4 : 0)).Select(c => (char)c.Code);
        Assert.Equal("onetwo", string.Concat(rules));
        // The corners of underlines are counted with their characters, so the sum must cover the
        // whole mesh.
        Assert.Equal(text.Layout.Characters.Sum(c => c.corners), text.mesh.Positions.Count);
    }

    /// <summary>Returns the characters in visual order, from left to right.</summary>
    static string GetVisualOrder(string text, bool rightToLeft)
    {
        var sdfText = CreateText(text);
        sdfText.rightToLeft = rightToLeft;
        sdfText.Rebuild();
        // Sorts by left edge but keeps the codes, so brackets in a reversed run come out as ")"
        // before "(". The cast to char suffices because the tested characters each fit in one
        // UTF-16 unit.
        return string.Concat(sdfText.Layout.Characters.OrderBy(c => c.left).Select(c => (char)c.Code));
    }

    /// <summary>
    /// The direction only sets the order of runs: English words and numbers still read from left to
    /// right within right-to-left text. A text without right-to-left letters, such as "the bus.",
    /// keeps its full stop on the right even if the flag is set.
    /// </summary>
    [Theory]
    [InlineData("a אב (גד) הו b", false, "a וה )דג( בא b")]
    [InlineData("אב the bus, 12 גד.", true, ".דג the bus, 12 בא")]
    [InlineData("the bus.", true, "the bus.")]
    [InlineData("אב .bus גד", true, "דג .bus בא")]
    [InlineData("/home/bus אב", true, "בא /home/bus")]
    public void BidirectionalTextIsShownInVisualOrder(string text, bool rightToLeft, string expected) => Assert.Equal(expected, GetVisualOrder(text, rightToLeft));

    [Fact]
    public void RightToLeftLineStartsAtRightEdge()
    {
        // The box is 500 wide and centred on 0, so its right edge is at 250. The text ends in a
        // space, which must not shift the line.
        var text = CreateText("مرحبا the bus ", 500);
        text.rightToLeft = true;
        text.align = Align.Right;
        text.Rebuild();
        Assert.Equal(250, text.Layout.Lines[0].right, 0.1f);
        Assert.Equal(250, text.Layout.Characters[0].right, 0.1f);
    }

    [Fact]
    public void PagesBreakAtTagsAndAtFullHeight()
    {
        // The tag ends page 1. A height of 120 then holds two lines of size 40 but not a third, so
        // "four" moves to page 3. Pages count from 1, and only characters of the chosen page are
        // visible.
        var text = CreateText("one<page>two\nthree\nfour");
        text.paged = true;
        text.Get<Rectangle>().sizeDelta = new(400, 120);
        text.page = 2;
        text.Rebuild();
        Assert.Equal([1, 2, 2, 3], text.Layout.Lines.Select(l => l.page));
        Assert.Equal("twothree", string.Concat(text.Layout.Characters.Where(c => c.visible).Select(c => (char)c.Code)));
        Assert.Equal(3, text.Layout.Pages);
    }

    /// <summary>
    /// Three tags make four pages even if some are empty, and the link after the second tag is on
    /// page 3. A line feed right before a tag adds no page.
    /// </summary>
    [Theory]
    [InlineData("one\n<page><link=x></link>", 2, 2)]
    [InlineData("one\n<page><link=x></link>two", 2, 2)]
    [InlineData("one<page><page><link=x></link><page>", 4, 3)]
    public void PageTagStartsPageEvenWithoutText(string markup, int pages, int pageOfLink)
    {
        var text = CreateText(markup);
        text.paged = true;
        text.Rebuild();
        // The link's first index is used to look up a character, so there must be one at that
        // place even when no text follows the tag.
        Assert.Equal((pages, pageOfLink), (text.Layout.Pages, text.Layout.Characters[text.Layout.Links[0].first].page));
    }

    [Fact]
    public void UnchangedTextIsNotRebuilt()
    {
        var text = CreateText("It gets <b>dark</b> early here.");
        int changes = 0;
        // Subscribed after CreateText has already rebuilt the text, so the first step has nothing
        // left to do and must not raise the event.
        text.BeforeDrawn += _ => changes++;
        Stage.Step();
        // Counts bytes allocated by this thread: 100 reads of the bounds must allocate nothing,
        // which a rebuild or a temporary object would break.
        long initialBytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) _ = text.DrawnBounds;
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - initialBytes);
        Assert.Equal(0, changes);
        text.colour = Colour.Black;
        Stage.Step();
        Assert.Equal(1, changes);
    }
}
