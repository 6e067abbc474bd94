/*
 * Checks the rules for reading and writing game variables: arithmetic and copying in SetGameVar,
 * rejection of undeclared names, change events, and what survives a new scene. Begin supplies the
 * managers, and names without a prefix belong to the current act.
 */
using Clv;
using static Clv.GameStateManager;

namespace Tests.State;

public class VariableTests : StoryStage
{
    /// <summary>
    /// A sign means arithmetic only if the variable already exists, so a new temp variable stores
    /// "+1" as text, and a second "+1" makes it 2. Text that is no integer counts as 0, so "12.5"
    /// and "+2" give 2. Overflow wraps around to the lowest int. "$" copies a variable or the
    /// result of an expansion.
    /// </summary>
    [Theory]
    [InlineData("bureau-runaround-counter", "4", "+1", "5")]
    [InlineData("bureau-runaround-counter", "10", "-3", "7")]
    [InlineData("bureau-runaround-counter", "2147483647", "+1", "-2147483648")]
    [InlineData("bureau-runaround-counter", "", "+1", "1")]
    [InlineData("bureau-runaround-counter", "12.5", "+2", "2")]
    [InlineData("bureau-runaround-counter", "4", "$none:lang", "english")]
    [InlineData("bureau-runaround-counter", "4", "$weather", "rain")]
    [InlineData("temp:new", null, "+1", "+1")]
    [InlineData("temp:new", null, "-3", "-3")]
    [InlineData("temp:new", "+1", "+1", "2")]
    public void WritingVariableCopiesAddsAndSubtracts(string name, string before, string value, string after)
    {
        // The "nil" condition does not hold and the "true" one does, so weather expands to rain.
        Begin(Act.ActTwo, """<expansions><expansion name="weather"><subCondition condition="nil" value="sun"/><subCondition condition="true" value="rain"/></expansion></expansions>""");
        // Writes to the dictionary directly, because SetGameVar would interpret a sign in the
        // starting value.
        if (before != null) gameVariables[QualifyGameVarName(name)] = new GameVariable(before);
        Assert.Equal(after, SetGameVar(name, value).stringValue);
        Assert.Equal(after, GetGameVar(name).stringValue);
    }

    [Fact]
    public void UndeclaredVariableIsRejected()
    {
        Begin();
        Assert.Equal("No such game variable 'one:lamp-givn'.", Assert.Throws<KeyNotFoundException>(() => SetGameVar("lamp-givn", true)).Message);
        Assert.Throws<KeyNotFoundException>(() => GetGameVar("lamp-givn"));
        // A copy from an unknown source throws before the target is changed, as the next assertion
        // shows.
        Assert.Throws<KeyNotFoundException>(() => SetGameVar("lamp-given", "$nobody"));
        Assert.Equal("false", GetGameVar("lamp-given").stringValue);
        // Temp variables need no declaration. Reading an unwritten one gives false and does not
        // create it.
        Assert.False(GetGameVar("temp:never-written").ToBoolean());
        Assert.False(gameVariables.ContainsKey("temp:never-written"));
    }

    [Fact]
    public void EveryVariableChangeRaisesEvents()
    {
        Begin();
        var events = new List<string>();
        EventManager.AddEventListener("refresh-actors", () => events.Add("actors"));
        EventManager.AddEventListener("gamevar-changed", () => events.Add("changed"));
        ApplyVariableChange("lamp-given=true,dog-name=Sunday");
        SetGameVar("lamp-given", true);
        // Three changes give three pairs: two from the list, and one from setting lamp-given to
        // the value it already had.
        Assert.Equal("actors changed actors changed actors changed", string.Join(' ', events));
        Assert.Equal("Sunday", GetGameVar("one:dog-name").stringValue);
    }

    [Fact]
    public void NewSceneDropsUnsavedChanges()
    {
        Begin();
        SetGameVar("lamp-given", true);
        SetGameVar("temp:scratch", true);
        Assert.True(Save());
        SetGameVar("met-joseph", true);
        Begin();
        // lamp-given was saved. temp:scratch was set before the save too, but is not kept, and
        // met-joseph came after it.
        Assert.Equal("true false false", $"{GetGameVar("lamp-given")} {GetGameVar("temp:scratch")} {GetGameVar("met-joseph")}");
    }
}
