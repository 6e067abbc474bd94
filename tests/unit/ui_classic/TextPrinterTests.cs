/*
 * Calls TextPrinter.Next until it returns TextPrinter.empty and checks the letters, their delays,
 * the open tags and the partly printed line. Text comes from a TextBuffer, which may be wrapped,
 * extended or cleared while the printer is at work. After a new wrap the printer needs a Reflow to
 * find its place again, whereas appended text is picked up by further calls of Next.
 */
using Clv;

namespace Tests.UI;

/// <summary>Typing a text letter by letter.</summary>
public class TextPrinterTests : ConversationStage
{
    /// <summary>Returns each letter with its delay, as a multiple of the ordinary one.</summary>
    static string GetDelays(TextPrinter printer)
    {
        var typed = new List<string>();
        // Each entry is the letter followed by its wait divided by the ordinary delay and rounded,
        // so ".10" is a full stop with a tenfold pause.
        for (char c = printer.Next(); c != TextPrinter.empty; c = printer.Next()) typed.Add($"{GetVisibleForm(c)}{printer.wait / TextPrinter.delay:0}");
        return string.Join(' ', typed);
    }

    /// <summary>Half of a surrogate pair cannot be shown alone.</summary>
    static char GetVisibleForm(char c) => c == '\n' ? '/' : char.IsHighSurrogate(c) ? '<' : char.IsLowSurrogate(c) ? '>' : c;

    [Theory]
    [InlineData("Hi.", "H1 i1 .10")]
    [InlineData("Wait.)", "W1 a1 i1 t1 .10 )10")]
    [InlineData("a  b\n\n c", "a1  1  0 b1 /5 /5  0 c1")]
    [InlineData("a; b, \"c?\"", "a1 ;3  1 b1 ,5  1 \"1 c1 ?10 \"1")]
    [InlineData("<s>ab</s>", "a1 \u03360 b1 \u03360")]
    [InlineData("<u>ก่ข</u>", "ก1 \u03320 ่0 ข1 \u03320")]
    [InlineData("<s>😀</s>", "<1 >0 \u03360")]
    [InlineData("a\u200Bb", "a1 b1")]
    [InlineData("夜、道。", "夜1 、5 道1 。10")]
    [InlineData("ก\u2002ข", "ก1 \u200210 ข1")]
    [InlineData("</b>a", "a1")]
    [InlineData("", "")]
    public void DelayDependsOnLetter(string text, string expectedDelays)
    {
        BeginConversation();
        var printer = new TextPrinter(new TextBuffer(text));
        Assert.Equal(expectedDelays, GetDelays(printer));
        // Calling Next again at the end is allowed and returns empty once more.
        Assert.Equal((TextPrinter.empty, true), (printer.Next(), printer.complete));
    }

    [Fact]
    public void PrintedLineAlwaysClosesItsTags()
    {
        BeginConversation();
        var buffer = new TextBuffer("<b>one <i>two</i></b> <link=x>three</link> <b>four</b>");
        buffer.Wrap(9);
        var printer = new TextPrinter(buffer);
        var lines = new List<string>();
        string tags = "";
        for (char c = printer.Next(); c != TextPrinter.empty; c = printer.Next())
        {
            // The tag flag is set on a letter where the open tags change. The list runs from the
            // outermost tag inwards, as in "b+i".
            if (printer.tag) tags += $"{c}:{string.Join('+', printer.tags)} ";
            if (c is 'o' or 'w' or 'r') lines.Add($"{printer.line}|{printer.attr}");
        }
        Assert.Equal(["<b>o</b>|", "<b>one <i>tw</i></b>|", "<b>one <i>two</i></b>|", "<link=x>thr</link>|x", "<b>fo</b>|", "<b>four</b>|"], lines);
        Assert.Equal("o:b t:b+i \n: t:link \n: f:b ", tags);
        Assert.Equal(buffer.Serialize(), printer.Serialize());
    }

    [Fact]
    public void RewrappingKeepsPrintedText()
    {
        BeginConversation();
        const string Text = "<b>one two</b> <link=*0>three <i>four</i> five</link> six.";
        // Without tags Text has 28 characters, so the printer is stopped after 0 to 27 of them,
        // always before the end.
        for (int printedLetters = 0; printedLetters < 28; printedLetters++)
        {
            var buffer = new TextBuffer(Text);
            buffer.Wrap(8);
            int reported = 0;
            // Counts the letters reported by Next. The count is compared again after Reflow, which
            // must not report old letters a second time.
            var printer = new TextPrinter(buffer) { peek = _ => reported++ };
            for (int i = 0; i < printedLetters; i++) printer.Next();
            string printedBefore = TextUtils.StripAllTags(printer.Serialize());
            var (wait, complete) = (printer.wait, printer.complete);

            buffer.Wrap(14);
            printer.Reflow(_ => { });
            Assert.Equal((printedBefore, wait, complete), (TextUtils.StripAllTags(printer.Serialize()), printer.wait, printer.complete));
            Assert.Equal(printedLetters, reported);
            while (!printer.complete) printer.Next();
            Assert.Equal(buffer.ToString(), printer.ToString());
        }
    }

    [Fact]
    public void PrinterFollowsAppendedAndClearedText()
    {
        BeginConversation();
        var buffer = new TextBuffer("ab");
        var printer = new TextPrinter(buffer);
        GetDelays(printer);
        buffer.Append("cd");
        Assert.Equal("c1 d1", GetDelays(printer));
        buffer.Clear();
        buffer.Append("ef");
        // This call notices the clearing and resets the printer without using up a letter, as the
        // next line still gets both e and f.
        printer.Next();
        Assert.False(printer.started);
        Assert.Equal("e1 f1", GetDelays(printer));
    }
}
