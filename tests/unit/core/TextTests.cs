/*
 * Checks text helpers for numerals, comments, padding and tags, and two pickers that choose items
 * by their position along a direction.
 */
using Clv;

namespace Tests.Core;

public class TextTests : TestStage
{
    [Theory]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(3999, "MMMCMXCIX")]
    [InlineData(0, "N")]
    [InlineData(4000, "N")]
    public void RomanNumeralsCoverOneTo3999(int number, string expected) => Assert.Equal(expected, TextUtils.GetRomanNumeral(number));

    /// <summary>
    /// The slashes in the second case stand inside a string, so they must survive.
    /// </summary>
    [Theory]
    [InlineData("{ \"a\": 1 } // note", "{ \"a\": 1 }")]
    [InlineData("{ \"a\": \"see://there\" }", "{ \"a\": \"see://there\" }")]
    [InlineData("/* over\ntwo lines */{}", "{}")]
    public void JsonCommentsAreStrippedOutsideStrings(string json, string expected) => Assert.Equal(expected, TextUtils.StripJsonComments(json));

    [Fact]
    public void TextIsPaddedAndTrimmed()
    {
        // The text is trimmed, then half of the spare width, rounded down, goes on each side: (10
        // - 3) / 2 = 3. The result can be shorter than asked for, as with width 4, where nothing
        // is added.
        Assert.Equal("   abc   ", TextUtils.PadToCenter(" abc ", 10));
        Assert.Equal("abc", TextUtils.PadToCenter("abc", 4));
        Assert.Equal(" <b>ab</b> \n  c  ", TextUtils.PadToCenter("<b>ab</b>\nc", 5, ignoreTags: true));
        Assert.Equal("\n  a\n  b", TextUtils.PadTopLeft("a\nb", 2, 1));
        Assert.Equal("a\n\nb", TextUtils.TrimLines("  a  \n  \n\tb "));
    }

    [Fact]
    public void TagsAreStrippedByName()
    {
        // Names must match as a whole, so "b" leaves the bold tag alone.
        Assert.Equal("a b<bold>c</bold>", TextUtils.StripTagList("<i>a</i> <b x=\"1\">b</b><bold>c</bold>", ["i", "b"]));
        Assert.Equal("A <\u200Bi>", TextUtils.EscapeTags("A <i>"));
        Assert.Equal(3, TextUtils.QuadCount("<b>a b</b>> c"));
    }

    [Fact]
    public void SelectorAndCyclerFollowDirection()
    {
        var selector = new Selector<string>(Vector2.Zero, Vector2.UnitX, 60);
        selector.Add("behind", -Vector2.UnitX);
        selector.Add("far", new Vector2(10, 0));
        // This lies about 27 degrees off the direction and is closer than "far".
        selector.Add("near", new Vector2(2, 1));
        Assert.Equal("near", selector.Nearest());
        selector.Remove("near");
        Assert.Equal("far", selector.Nearest());

        var cycler = new Cycler<string>(Vector2.Zero, Vector2.UnitX);
        cycler.Add("b", new Vector2(2, 0), true);
        cycler.Add("c", new Vector2(3, 0));
        cycler.Add("a", new Vector2(1, 0));
        // Sorted along the axis the items are a, b, c, and b is current. Next gives c, then wraps
        // to a, and Prev wraps back to c.
        Assert.Equal(["c", "a", "c"], new[] { cycler.Next(), cycler.Next(), cycler.Prev() });
        // This removes the current item, so Next has nothing to step from.
        cycler.Remove("c");
        Assert.Null(cycler.Next());
    }
}
