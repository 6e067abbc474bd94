/*
 * Checks that translated signs and cards are fitted into their available space while English ones
 * keep their format. CreateTexts sets the language, plants the translations, builds three SdfTexts
 * with LocText beside them and steps the stage once, so that the texts can take effect. The tests
 * then measure the drawn bounds or the layout lines. The translations must be in the database
 * before that step.
 */
using Clv;
using Clv.UI.Modern;

namespace Tests.Loc;

public class SignTextTests : ConversationStage
{
    static readonly Vector2 plate = new(2.5f, 0.42f), card = new(5.95f, 1.18f);

    /// <summary>
    /// Wrapping starts off, so a text that wraps later was changed by LocText.
    /// </summary>
    static SdfText CreateText(string name, string text, float size) =>
        (SdfText)new Node(name).Add(new SdfText { text = text, size = size, align = Align.Center, alignVertical = AlignVertical.Middle, wraps = false });

    /// <summary>Creates a sign, and a card with a heading, as a scene would.</summary>
    (SdfText sign, SdfText heading, SdfText note) CreateTexts(string language, string onSign, string onCard)
    {
        BeginConversation();
        GameSettings.main.language = language;
        LocManager.main.ForceLoadData();
        // With null the database keeps what was loaded for the language.
        if (onSign != null) LocManager.main.stringDatabase["x|1"] = onSign;
        if (onCard != null) LocManager.main.stringDatabase["x|2"] = onCard;
        var (sign, heading, note) = (CreateText("Sign", "SWITCH OFF YOUR LIGHTS", 1.3f), CreateText("Heading", "", 5.4f), CreateText("Note", "", 4.3f));
        // The note gets its space from this rectangle, whereas sign and heading get theirs from
        // availableSize.
        note.node.Add(new Rectangle { sizeDelta = card });
        sign.node.Add(new LocText { tid = "x|1", availableSize = plate });
        // The first line stays in the heading and the rest goes to the note through otherLines.
        heading.node.Add(new LocText { us = "THE BAKER\nRing at four.", tid = "x|2", availableSize = new(6.1f, 0.76f), otherLines = note });
        Stage.Step();
        return (sign, heading, note);
    }

    /// <summary>
    /// The long compound offers no space to break at, and "A\n" leaves the note without text.
    /// </summary>
    [Theory]
    [InlineData(LanguageNames.German, "BITTE SCHALTEN SIE IHRE SCHEINWERFER UND DIE INNENBELEUCHTUNG AUS", "DAS MEER, ABTRANSPORT DESSELBEN\nMan wird Sie höflich bitten, noch einen Augenblick in der Leitung zu bleiben.")]
    [InlineData(LanguageNames.German, "SCHEINWERFERABSCHALTUNGSPFLICHT", "A\n")]
    [InlineData(LanguageNames.Japanese, "ここから先はすべてのライトを消して静かにお進みくださいますようお願いします", "空\n四時に鳴らし、おはようと言うこと。ほかに誰も言わないので、忘れないこと。")]
    [InlineData(LanguageNames.Thai, "กรุณาปิดไฟรถของท่านก่อนขับเข้าไปในหุบเขาแห่งนี้", "คนทำขนมปัง\nโทรตอนตีสี่ แล้วบอกอรุณสวัสดิ์ ไม่มีใครอื่นบอกเขาเลย")]
    [InlineData(LanguageNames.Arabic, "يرجى إطفاء جميع أضواء سيارتكم قبل دخول الوادي", "الخباز\nاتصل في الرابعة وقل صباح الخير. لا أحد غيرك يقولها.")]
    public void TranslatedSignFitsAvailableSize(string language, string onSign, string onCard)
    {
        var (sign, heading, note) = CreateTexts(language, onSign, onCard);
        // Without this, an untranslated sign that happens to fit would pass.
        Assert.DoesNotContain("SWITCH", sign.text);
        Assert.DoesNotContain('\n', heading.text);
        foreach (var (text, available) in new[] { (sign, plate), (heading, new Vector2(6.1f, 0.76f)), (note, card) })
        {
            var drawn = text.DrawnBounds;
            // DrawnBounds measures what is really drawn; 0.01 allows for rounding.
            Assert.True(drawn.Width <= available.X + 0.01f && drawn.Height <= available.Y + 0.01f, $"\"{text.text}\" takes {drawn.Size} of {available}");
        }
        // No word is split.
        if (language == LanguageNames.German)
            Assert.All(sign.Layout.Lines.SkipLast(1), line => Assert.Equal(' ', sign.Layout.Characters[line.first + line.count - 1].Code));
    }

    [Theory]
    [InlineData(LanguageNames.Japanese, "トラックさま\nいまごろ", Align.Left)]
    [InlineData(LanguageNames.Arabic, "إلى الشاحنة\nأينما كانت", Align.Right)]
    public void AddressLinesKeepTheirHeight(string language, string text, Align side)
    {
        CreateTexts(language, text, null);
        var address = (SdfText)new Node("Address").Add(new SdfText { size = 0.2f });
        address.node.Add(new Rectangle { sizeDelta = new(0.3f, 0.2f) });
        address.node.Add(new LocText { tid = "x|1", lineHeight = 0.6f });
        Stage.Step();
        // The layout is built again before its lines are read.
        address.Rebuild();
        Assert.Equal(side, address.align);
        // The difference is positive because baselines fall from line to line. The same lineHeight
        // has to give the same distance in both scripts.
        Assert.Equal(0.06f, address.Layout.Lines[0].baseline - address.Layout.Lines[1].baseline, 0.001f);
    }

    [Fact]
    public void EnglishSignKeepsItsFormat()
    {
        var (sign, heading, note) = CreateTexts(LanguageNames.English, null, null);
        // For English neither size nor wrapping changes, and no rectangle is added to the sign.
        Assert.Equal((1.3f, false, null), (sign.size, sign.wraps, sign.node.Get<Rectangle>()));
        // The split between heading and note happens in English too.
        Assert.Equal(("THE BAKER", "Ring at four.", 5.4f), (heading.text, note.text, heading.size));
    }
}
