/*
 * Checks the classic text interface, from splitting and wrapping text to effects, screen triggers
 * and title cards. TextBuffer and TextRules are tested on plain values. The other tests build a
 * scene with CreateText, change the TextMeta or other components and then read materials and mesh
 * text, in some cases after running frames. TextSettings and TextTeletype.glitch are static, so
 * tests that change them set them back.
 */
using Clv;
using Clv.UI.Classic;

namespace Tests.UI;

public class ClassicTextTests : ConversationStage
{
    /// <summary>
    /// Writes a token as the first letter of its type and its length, so "T4" is a text token of
    /// four characters.
    /// </summary>
    static string DescribeTokens(string text) => string.Join("|", TextBuffer.Tokenize(text).Select(t => $"{t.type.ToString()[0]}{t.length}"));

    /// <summary>
    /// A zero-width space is a space of length 0, a run of spaces is one token and each newline is
    /// its own. Tags count as text of length 0, while a lone "&gt;" is ordinary text of length 1.
    /// </summary>
    [Fact]
    public void TokenizerSplitsWordsSpacesNewlinesAndTags()
    {
        Assert.Equal("T1|S0|T1|S2|T1|N1|N1", DescribeTokens("a\u200Bb  c\n\n"));
        Assert.Equal("T0|T4|T0|S1|T1|S1|T1", DescribeTokens("<b>bold</b> x >"));
        var link = TextBuffer.Tokenize("<link=*more>")[0];
        Assert.Equal(("link", "*more", false), (link.tag, link.attr, link.end));
    }

    /// <summary>
    /// The last value is the column where the final line ends, with the offset counted in: "ab" at
    /// offset 5 ends at 7. Centring "ab" in a width of 7 leaves 5 columns, of which 2 go in front,
    /// so it ends at 4. A tag open at a break is closed before it and opened again after it.
    /// </summary>
    [Theory]
    [InlineData("one two three", 7, 0, "one two \nthree", 5)]
    [InlineData("<b>aaa bbb</b>", 4, 0, "<b>aaa </b>\n<b>bbb</b>", 3)]
    [InlineData("<center>ab</center>", 7, 0, "  ab", 4)]
    [InlineData("<right>ab\ncd</right>\nef", 6, 0, "    ab\n    cd\nef", 2)]
    [InlineData("a\u200Bb", 1, 0, "a\u200B\nb", 1)]
    [InlineData("ab", 9, 5, "ab", 7)]
    [InlineData("</b></i>ab", 9, 0, "</b></i>ab", 2)]
    // text in two styles without a space is one word, even if a narrower width has split it before
    [InlineData("aa <b>bb</b>cc", 6, 0, "aa <b></b>\n<b>bb</b>cc", 4)]
    public void WrappingKeepsTagsAndAlignment(string text, int width, int offset, string wrapped, int end)
    {
        BeginConversation();
        var buffer = new TextBuffer(text);
        Assert.Equal(end, buffer.Wrap(width, offset));
        Assert.Equal(wrapped, buffer.ToString());
        // Wrapping changes only the displayed form; the serialized text has none of the added
        // breaks, padding or repeated tags.
        Assert.Equal(text, buffer.Serialize());
        // A much narrower wrap splits more words. Going back to the first width must join them
        // again, with the same result as before.
        buffer.Wrap(3);
        buffer.Wrap(width, offset);
        Assert.Equal(wrapped, buffer.ToString());
    }

    /// <summary>
    /// Strike-through and underline are combining marks placed after each character. The fish takes
    /// two UTF-16 units, so its mark must follow the pair and not split it.
    /// </summary>
    [Fact]
    public void AppendedFragmentCanBeRemoved()
    {
        var buffer = new TextBuffer("<s>ab</s>");
        Assert.Equal("a\u0336b\u0336", buffer.ToString());
        var fragment = buffer.Append(" <u>c🐟</u>");
        Assert.Equal("a\u0336b\u0336 c\u0332🐟\u0332", buffer.ToString());
        buffer.Append("!");
        buffer.Remove(fragment);
        Assert.Equal("<s>ab</s>!", buffer.Serialize());
        // Removing a fragment from the middle must renumber what follows: the tokens left are the
        // opening tag, "ab", the closing tag and "!", numbered 0 to 3.
        Assert.Equal(Enumerable.Range(0, 4), buffer.tokens.Select(t => t.index));
    }

    /// <summary>
    /// The expected rule is the one with the highest resolution that does not exceed the height:
    /// 900 takes 540 and 2160 takes 1080. A height of 360 is below both and falls back to 1080.
    /// </summary>
    [Theory]
    [InlineData(1080, 1080), InlineData(900, 540), InlineData(2160, 1080), InlineData(360, 1080)]
    public void TextRuleFollowsScreenHeight(int height, int resolution)
    {
        var rules = TextRules.Load(new TextAsset("Rules", "{ /* two */ \"rules\": [{ \"resolution\": 1080 }, { \"resolution\": 540, \"groups\": [{ \"name\": \"Tab\", \"max\": 1 }] }] }"));
        rules.Init();
        Assert.Equal(resolution, rules.Match(height).resolution);
        // The maximum of 1 lowers a scale of 2 to 1 and leaves -2 alone. After Init the rule at
        // index 0 has this limit, although the data lists it under the second rule.
        Assert.Equal([1, -2], new[] { 2, -2 }.Select(s => rules.rules[0].Scale(s)["Tab"]));
    }

    TextMeta CreateText(string text, TextData data = null)
    {
        BeginConversation(addComponents: () =>
        {
            new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
            // The camera node was just created and is the last one, so the manager goes on the
            // node before it.
            Stage.Nodes[^2].Add<ScreenManager>();
        });
        var node = new Node("Text");
        node.Add(new BitmapText { text = text });
        return (TextMeta)node.Add(new TextMeta { data = data });
    }

    /// <summary>
    /// An effect's material is added the first time its tag is used, and the tag is rewritten to
    /// the material's index. An unknown tag such as &lt;nothing&gt; stays in the text as it is.
    /// </summary>
    [Fact]
    public void TagsActivateTheirEffects()
    {
        var meta = CreateText("plain");
        Assert.Single(meta.render.Materials);
        meta.SetText("a <wave>b</wave> <nothing> c");
        Assert.Equal(2, meta.render.Materials.Count);
        Assert.Equal("a <material=1>b</material> <nothing> c", meta.mesh.text);
        double installed = meta.refreshed;
        Stage.Play(0.1f);
        meta.SetText("<wave>again</wave> and <wave>again</wave>");
        // An unchanged refreshed value shows that the second text reuses the installed material
        // instead of setting up the effects again.
        Assert.Equal((installed, "<material=1>again</material> and <material=1>again</material>"), (meta.refreshed, meta.mesh.text));
        // Of two effects that exclude each other, either one works alone.
        meta.lookup["old"].mask = meta.lookup["wave"].mask;
        meta.SetText("<old>b</old>");
        Assert.Equal("<material=1>b</material>", meta.mesh.text);
        // The masks now overlap, so the effect used first wins: <wave> keeps material 1 and <old>
        // falls back to the plain material 0.
        meta.SetText("<wave>a</wave> <old>b</old> <wave>a</wave>");
        Assert.Equal("<material=1>a</material> <material=0>b</material> <material=1>a</material>", meta.mesh.text);
        // An inactive text follows a change of the text size when it becomes active.
        meta.node.IsActive = false;
        TextSettings.Rescale(2);
        meta.node.IsActive = true;
        Assert.True(meta.refreshed > installed);
        TextSettings.Rescale(0);
    }

    /// <summary>
    /// Combining the data with itself gives two effects for the same tag. Only the last is
    /// requested, so the text still uses material 1.
    /// </summary>
    [Fact]
    public void LastEffectWithSameTagWins()
    {
        var defaultData = Resources.Find<TextData>("TextDefault");
        var meta = CreateText("a <wave>b</wave>", defaultData.Combine(defaultData));
        Assert.Equal("a <material=1>b</material>", meta.mesh.text);
        Assert.True(meta.effects.FindLast(effect => effect.tag == "wave").requested);
    }

    /// <summary>
    /// The &lt;screen&gt; tag creates a second text component with its own copy of the text. Fade
    /// and pixel offset set on the main mesh reach that copy in the next frame, and a text without
    /// the tag removes it again.
    /// </summary>
    [Fact]
    public void TextLayerExistsOnlyWithItsMarkedText()
    {
        var meta = CreateText("");
        meta.SetText("a <wave>b</wave> <screen>c</screen>");
        var layer = meta.Get<TextScreen>();
        Assert.Equal("a <material=2>b</material> <material=1>c</material>", meta.mesh.text);
        Assert.Equal("a <material=0>b</material> <material=1>c</material>", layer.mesh.text);
        meta.mesh.material.Set("_Fade", 0.5f);
        meta.mesh.SetPixelOffset(new Vector2(0, -7));
        Stage.Step();
        Assert.Equal((0.5f, new Vector2(0, -7)), (layer.mesh.Materials[1].GetFloat("_Fade"), layer.mesh.GetPixelOffset()));
        // Kept because the component is gone after the next text, while the test still has to
        // check that its object was destroyed.
        var drawn = layer.obj;
        meta.SetText("a b");
        Stage.Step();
        Assert.Equal((null, false), (meta.Get<TextScreen>(), drawn.Exists()));
    }

    /// <summary>
    /// A glitch of one adds a full glyph of 8 by 16 to the displacement: (1, 3) becomes (9, 19).
    /// Without a glitch, scale 3 raises it from (1, 3) to (3, 7).
    /// </summary>
    [Theory]
    [InlineData(0, false, 1, 3), InlineData(3, false, 3, 7), InlineData(0, true, 9, 19)]
    public void TeletypeDisplacementGrowsWithSizeAndGlitch(int scale, bool isGlitched, int x, int y)
    {
        var meta = CreateText("");
        meta.SetText("<tty>a</tty>");
        TextSettings.scale[""] = 0;
        meta.scale = scale;
        var teletype = meta.Get<TextTeletype>();
        teletype.glyph = new Vector2(8, 16);
        TextTeletype.glitch = isGlitched ? Vector2.One : default;
        Stage.Step();
        Assert.Equal(new Vector4(x, y, 0, 0), teletype.material.GetVector("_Displace"));
        TextTeletype.glitch = default;
    }

    /// <summary>
    /// A trigger 0.1 wide, scaled by 2 and placed at 0.5, covers x from 0.5 to 0.7 and y from 0.5
    /// to 0.6. So x = 0.45 misses and (0.7, 0.6) hits its corner. The lower z wins, and moving
    /// "Near" behind "Far" swaps the result.
    /// </summary>
    [Fact]
    public void NearestScreenTriggerIsHit()
    {
        var meta = CreateText("x");
        Assert.NotNull(ScreenManager.main.defaultScreenCamera);
        ScreenTrigger AddTrigger(string name, float z)
        {
            var node = new Node(name) { LocalPosition = new(0.5f, 0.5f, z), LocalScale = new(2, 1, 1) };
            return (ScreenTrigger)node.Add(new ScreenTrigger { min = new(0, 0), max = new(0.1f, 0.1f) });
        }
        var near = AddTrigger("Near", -0.5f);
        var far = AddTrigger("Far", 0);
        far.receiver = meta.node;
        var hit = new MultiRaycastHit();
        Assert.False(ScreenManager.main.Raycast(new Vector2(0.45f, 0.55f), hit));
        Assert.True(ScreenManager.main.Raycast(new Vector2(0.7f, 0.6f), hit));
        // Without a receiver of its own a trigger reports its own node; "Far" names the text node
        // and reports that instead.
        Assert.Equal((near.node, near.node), (hit.gameObject, hit.eventReceiver));
        near.node.LocalPosition = new(0.5f, 0.5f, 0.5f);
        ScreenManager.main.Raycast(new Vector2(0.7f, 0.6f), hit);
        Assert.Equal((far.node, meta.node), (hit.gameObject, hit.eventReceiver));
    }

    [Fact]
    public void TitleCardStacksLinesAndFades()
    {
        CreateText("x");
        var titler = new Node("Titler") { LocalPosition = new(0.5f, 0.5f, 0) }.Add<Titler>();
        titler.Add("One\nTwo\nThree\nFour", "Archer");
        titler.Add("five", null);
        Assert.Equal(("Naive", 3, "Archer", 0), (titler.lines[0].font.name, titler.lines[0].scale, titler.lines[1].font.name, titler.lines[1].scale));
        // The second line lies below the first by the first one's height, and the offset raises
        // the stack by half its total height. With heights of 30 and 10 and frag.Y at 0.01, these
        // are -0.3 and 0.2.
        Assert.Equal(-titler.frag.Y * titler.lines[0].height, titler.lines[1].obj.LocalPosition.Y, 1e-5f);
        Assert.Equal(titler.frag.Y * ((titler.lines[0].height + titler.lines[1].height) / 2), titler.offset.LocalPosition.Y, 1e-5f);
        Assert.False(titler.lines[1].meta.render.enabled);
        titler.Show();
        Stage.Play(1);
        // A second after Show the fade value is almost 0. Hide needs time as well, so the renderer
        // is checked for being off only after two more seconds.
        Assert.True(titler.visible && titler.lines[1].meta.render.Materials[0].GetFloat("_Fade") < 0.01f);
        titler.Hide();
        Stage.Play(2);
        Assert.False(titler.lines[1].meta.render.enabled);
    }
}
