/*
 * Parses a message file that mixes valid, repeated and malformed headers.
 */
using Clv.UI;

namespace Tests.UI;

public class MessageTests : ContentStage
{
    /// <summary>
    /// The {b} inside a line stays text and the unclosed {broken adds no message, which leaves a, b
    /// and c. The later {a} replaces the first.
    /// </summary>
    [Fact]
    public void EveryHeaderAtLineStartDefinesMessage()
    {
        Write("Menus/Road.txt", "{a}One {b} two\nthree\r\n{b / X}  Four  \n{c}Five\n{a}Six\n{broken");
        var table = new MessageResource("Road");
        Assert.Equal("Six", table.GetMessage("a").body);
        Assert.Equal(("b", "X", "Four"), (table.GetMessage("b").id, table.GetMessage("b").tid, table.GetMessage("b").us));
        Assert.Equal(3, table.messages.Count);
        Assert.Equal("Five", Message.Get("Road/c"));
        Assert.Equal("Road/d", Assert.Throws<MessageNotFoundException>(() => table.GetMessage("d")).Message);
    }
}
