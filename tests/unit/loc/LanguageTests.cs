/*
 * Checks how texts are loaded, looked up and prepared for display in different languages. Most
 * tests begin a conversation, switch with SetLanguage, plant an entry with SetTranslation and
 * compare what LocManager or a text helper returns. Language, game variables and the string
 * database are shared state, so the order of these calls matters. The last tests pass strings
 * directly to the table reader and to the Arabic and Thai shaping.
 */
using Clv;

namespace Tests.Loc;

public class LanguageTests : ConversationStage
{
    /// <summary>
    /// The active language follows the settings, so the name is stored before the data is loaded.
    /// An unknown name makes the load throw and stays in the settings.
    /// </summary>
    static void SetLanguage(string language)
    {
        GameSettings.main.language = language;
        LocManager.main.ForceLoadData();
    }

    /// <summary>
    /// Called after SetLanguage, so that the entry lands in the database of the language under
    /// test.
    /// </summary>
    static void SetTranslation(string tid, string text) => LocManager.main.stringDatabase[tid] = text;

    [Fact]
    public void AllLanguagesCanBeLoaded()
    {
        BeginConversation();
        Assert.Equal(LanguageNames.all, LocManager.main.languages.Select(language => language.name));
        foreach (var language in LocManager.main.languages)
        {
            SetLanguage(language.name);
            Assert.NotEmpty(language.displayName);
            Assert.Equal(language, LocManager.main.activeLanguage);
            // Capital letters follow the rules of the language.
            Assert.Equal(language.name == LanguageNames.Turkish ? "İ" : "I", LocUtility.ToUpper("i"));
        }
    }

    [Fact]
    public void TranslatorShortcutsLeadToExistingTexts()
    {
        // Chosen before the scene is entered, because this test forces no load of its own.
        GameSettings.main.language = LanguageNames.German;
        Stage.Enter("DialogLines");
        var lines = Stage.FindFirst<DisplayAllDialogLines>();
        Assert.All([.. lines.shortcuts, lines.templatesTid, lines.ziruvodoTid, lines.captionsTid, lines.roadsTid], tid => Assert.Contains(tid, LocManager.main.stringDatabase.Keys));
    }

    [Theory]
    [InlineData(LanguageNames.Japanese, "夜の「道」。誰？", "夜|の|「道」。|誰？")]
    [InlineData(LanguageNames.Japanese, "<b>夜</b>道<i>a b</i> c", "<b>夜</b>|道|<i>a b</i> c")]
    [InlineData(LanguageNames.SimplifiedChinese, "路 上\n灯", "路 上\n灯")]
    [InlineData(LanguageNames.Thai, "ถนนเงียบ ไฟ", "ถนน|เงียบ ไฟ")]
    [InlineData(LanguageNames.Thai, "ประภาคาร<i>อยู่ไกล</i>", "ประภาคาร<i>อยู่|ไกล</i>")]
    [InlineData(LanguageNames.Thai, "ถนนเงียบ|เหงา", "ถนนเงียบ|เหงา")]
    [InlineData(LanguageNames.Thai, "ราเวรัฟเดินไป", "ราเวรัฟ|เดิน|ไป")]
    [InlineData(LanguageNames.Thai, "แล้วทุกวันพฤหัส", "แล้ว|ทุกวันพฤหัส")]
    [InlineData(LanguageNames.Korean, "길은 조용", "길은 조용")]
    public void BreakMarksAreInsertedInLanguagesWithoutSpaces(string language, string text, string marked)
    {
        BeginConversation();
        SetLanguage(language);
        string shown = LocManager.main.FinalLocStringFixes(text);
        // Shows the invisible zero-width space as a bar. A bar written in the text looks the same
        // here, and it keeps the Thai text from being split further: ถนนเงียบ is divided in the
        // first Thai case but not beside a bar.
        Assert.Equal(marked, shown.Replace('\u200B', '|'));
        // Fixing a text twice must not add more marks.
        Assert.Equal(shown, LocManager.main.FinalLocStringFixes(shown));
    }

    [Fact]
    public void MissingTranslationFallsBackToEnglish()
    {
        BeginConversation();
        const string Us = "a <i>b</i>_c | d &amp;gt;";
        Assert.Equal(Us, LocManager.main.Loc(Us, "x|1"));
        // In English the bar and the underscore stay, and the doubly escaped sign is decoded down
        // to >.
        Assert.Equal("a <i>b</i>_c | d >", LocManager.main.FinalLocStringFixes(Us));
        SetLanguage(LanguageNames.Japanese);
        SetTranslation("x|1", "e <i>f</i> <b>g</b>");
        // Spaces around the tid are ignored. Japanese loses the italics but keeps the bold.
        Assert.Equal("e f <b>g</b>", LocManager.main.Loc(Us, " x|1 "));
        // An unknown tid and null both give the English text.
        Assert.Equal((Us, Us), (LocManager.main.Loc(Us, "x|2"), LocManager.main.Loc(Us, null)));
        Assert.Equal("a \u200B b", LocManager.main.FinalLocStringFixes("a | b"));
        Assert.Equal('\u3000', LocManager.main.SpaceChar);
        // The settings decide, whatever is set here.
        LocManager.main.activeLanguage = LocManager.main.GetLanguageByName(LanguageNames.French);
        Assert.True(LocManager.main.activeLanguage.name == LanguageNames.Japanese);
        Assert.Equal("Couldn't find language named 'latin'", Assert.Throws<KeyNotFoundException>(() => SetLanguage("latin")).Message);
        // The failed switch has left "latin" in the settings.
        GameSettings.main.language = "";
    }

    [Fact]
    public void ClassicFontHasAllThaiLetters()
    {
        BeginConversation();
        SetLanguage(LanguageNames.Thai);
        // This vowel is composed of two glyphs.
        var letters = LocManager.main.stringDatabase.Values.SelectMany(text => text).Where(letter => LineBreaks.IsThai(letter) && letter != 'ำ').ToHashSet();
        Assert.NotEmpty(letters);
        // Has is asked for each distinct letter that occurs in the loaded texts, so a new
        // translation can make this fail until both fonts have its letters.
        foreach (string font in (string[])["Typewriter", "TypewriterLarge"]) Assert.DoesNotContain(letters, letter => !Fonts.FindPixel(font).Has(letter));
    }

    [Fact]
    public void TwoSpacesEndThaiSentence()
    {
        BeginConversation();
        SetLanguage(LanguageNames.Thai);
        SetTranslation("x|1", "มืด  เขา หยุด");
        // Two spaces become one en space, which RemoveDupeSpaces leaves alone; the single space
        // stays as it is.
        Assert.Equal("มืด\u2002เขา หยุด", TextUtils.RemoveDupeSpaces(LocManager.main.Loc("", "x|1")));
    }

    [Fact]
    public void VariableValuesAreTranslated()
    {
        BeginConversation();
        GameStateManager.SetGameVar("dog-name", "Sunday");
        // The first block is kept because met-joseph is not set, the second is dropped because nil
        // does not hold.
        Assert.Equal("Come, Sunday! met", TextUtils.InterpolateGameVariables("Come, ${dog-name}! {if}[!met-joseph]met{end}{if}[nil]never{end}", true));
        SetLanguage(LanguageNames.Swedish);
        SetTranslation("VariableTextTids.json|2", "Lilla_Söndag");
        // The sentence is already Swedish; only the value is looked up. Its underscore becomes a
        // no-break space, so the name stays on one line.
        Assert.Equal("Kom, Lilla\u00A0Söndag!", TextUtils.InterpolateGameVariables("Kom, ${dog-name}!", true));
        GameStateManager.SetGameVar("dog-name", "Rex");
        // A value without a translation is returned unchanged.
        Assert.Equal("Rex", LocManager.main.LocVariable("${dog-name}"));
    }

    [Fact]
    public void TranslatedTemplatesRepeatOnlyAfterAllWereUsed()
    {
        BeginConversation();
        SetLanguage(LanguageNames.Polish);
        TemplateBake[] bakes = [new() { us = "a" }, new() { us = "b" }, new() { us = "c" }];
        LocManager.main.templateBakes["t"] = [.. bakes];
        // An empty list of used bakes makes the first round start at a. The fourth call finds all
        // three used and begins again.
        LocManager.main.usedTemplateBakes["t"] = [];
        Assert.Equal("a b c a", string.Join(' ', Enumerable.Range(0, 4).Select(_ => LocManager.main.GetTemplateBake("t", 0))));
    }

    /// <summary>
    /// Keys and values alternate, each closed by \0. A repeated key stays as a second pair, and a
    /// line break after the last pair is ignored.
    /// </summary>
    [Theory]
    [InlineData("a\0b\0a\0c\0", "a=b a=c")]
    [InlineData("a\0b\0\n", "a=b")]
    [InlineData("", "")]
    public void TextTableIsReadAsPairs(string table, string expected) =>
        Assert.Equal(expected, string.Join(' ', LocalizedString.LoadText(table, "x").Select(text => $"{text.tid}={text.value}")));

    /// <summary>
    /// The value lacks its closing \0. LoadText has to throw when called, not when its result is
    /// enumerated, since nothing here reads the result.
    /// </summary>
    [Fact]
    public void IncompleteTextTableIsRejected() => Assert.Throws<FormatException>(() => LocalizedString.LoadText("a\0b", "x"));

    /// <summary>
    /// Letters become presentation forms in unchanged order. Alef does not join to the next letter,
    /// so the last one in باب stands alone. A vowel mark or a tag does not break a joint, a space
    /// or line break does.
    /// </summary>
    [Theory]
    [InlineData("سلام", "\uFEB3\uFEFC\uFEE1")]
    [InlineData("باب", "\uFE91\uFE8E\uFE8F")]
    [InlineData("بَب 12", "\uFE91\u064E\uFE90 12")]
    [InlineData("<b>با</b> ب\nب", "<b>\uFE91\uFE8E</b> \uFE8F\n\uFE8F")]
    public void ArabicLettersConnectToNeighbours(string written, string shaped) => Assert.Equal(shaped, LocUtility.ApplyArabicFixer(written));

    [Theory]
    // A tone without a vowel is lowered. Above a vowel it stays. Beside a tall letter both move aside. Below a deep letter the vowel is lowered, or the letter loses its lower part.
    [InlineData("ก่", "ก\uF70A")]
    [InlineData("กี่", "กี่")]
    [InlineData("ปี่", "ป\uF702\uF713")]
    [InlineData("ฎุ", "ฎ\uF718")]
    [InlineData("ญุ", "\uF70Fุ")]
    [InlineData("น้ำ", "น้ำ")]
    public void ThaiMarksAvoidCollisions(string written, string adjusted) => Assert.Equal(adjusted, ThaiMarks.Adjust(written));
}
