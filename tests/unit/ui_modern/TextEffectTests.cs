/*
 * Checks how effect tags in a text become font materials, how the teletype effect animates glyphs,
 * and how font weight depends on size. ConvertTags rewrites the source, an SdfText lays it out,
 * and a TextEffectManager attached to that text advances its effects with each Update.
 */
using Clv.UI.Modern;

namespace Tests.UI;

public class TextEffectTests : ConversationStage
{
    /// <summary>
    /// Tag names are case-sensitive, so "&lt;Wave&gt;" stays as plain text in both modes. The hand
    /// effect also adds italics, which vanish with it when effects are disabled.
    /// </summary>
    [Theory]
    [InlineData("<wave>x</wave>", "<font=\"F\" material=\"F-Wave\">x</font>", "x")]
    [InlineData("<old><tty>x</tty></old>", "<font=\"F\" material=\"F-Old\"><font=\"F\" material=\"F-Teletype\">x</font></font>", "x")]
    [InlineData("<hand>x</hand> <Wave>", "<font=\"F\" material=\"F-Hand\"><i>x</i></font> <Wave>", "x <Wave>")]
    public void EffectTagsBecomeMaterialsOrAreRemovedWhenDisabled(string source, string expectedEnabled, string expectedDisabled)
    {
        BeginConversation();
        TextEffectUtility.LocaleSetup();
        Assert.Equal(expectedEnabled, TextEffectUtility.ConvertTags(source, "F"));
        TextEffectSettings.effectsEnabled = false;
        string disabled = TextEffectUtility.ConvertTags(source, "F");
        // The setting is static, so it is restored before the assertion, whose failure would
        // otherwise leave effects off for later tests.
        TextEffectSettings.effectsEnabled = true;
        Assert.Equal(expectedDisabled, disabled);
    }

    static (SdfText, TextEffectManager) CreateText(string source)
    {
        var canvas = new Node("Canvas");
        canvas.Add<Canvas>();
        var text = (SdfText)new Node("Text", canvas).Add(new SdfText { text = TextEffectUtility.ConvertTags(source) });
        // The manager is created before Rebuild, so it is already attached when the glyphs are
        // first laid out.
        var manager = new TextEffectManager(text);
        text.Rebuild();
        return (text, manager);
    }

    [Fact]
    public void TeletypeRevealsGlyphsInSequence()
    {
        BeginConversation();
        var (text, manager) = CreateText("before <tty>plotted</tty>");
        Assert.Equal(TextEffectMask.Teletype, manager.effectMask);
        for (int i = 0; i < 12; i++)
        {
            Stage.Step(0.01f);
            manager.Update(false);
        }
        var effect = (TextEffectTeletype)manager.effects[TextEffect.Teletype];
        // "before " has seven characters, so the effect begins at index 7. Its glyph list counts
        // from there: after 0.12 seconds glyph 2 is nearly opaque and glyph 4 still faint.
        Assert.Equal(7, effect.minCharIndex);
        Assert.True(effect.glyphs[2].alpha >= 0.75f && effect.glyphs[4].alpha <= 0.25f);
        // The effect moves to the positions of the new glyphs, and the animation continues.
        float time = manager.time;
        text.text = TextEffectUtility.ConvertTags("before <tty>WWWWWWW</tty>");
        text.Rebuild();
        // Character 13 is the last W, 7 + 6, and so matches glyph 6 of the effect.
        var character = text.Layout.Characters[13];
        Assert.Equal((character.left + character.right) / 2, effect.glyphs[6].ip.X, text.size * 0.2f);
        Assert.True(manager.time >= time);
    }

    [Fact]
    public void LargerTextUsesLighterFontWeight()
    {
        BeginConversation();
        var weights = new[] { 10f, 30, 100 }.Select(size => FontStrokeUtility.GetClosestFontStroke(Fonts.Default, size, ModernSettings.viewportStrokeWidth).fontWeight).ToList();
        Assert.True(weights[0] > weights[1] && weights[1] > weights[2], string.Join(" ", weights));
    }
}
