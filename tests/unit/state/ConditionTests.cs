/*
 * Checks the condition language: parsing, lookup of variables, error messages and the conversion
 * of condition groups to numbers. Each case starts a story with Begin, sets game variables and
 * evaluates text with CheckCondition. Names without an act prefix are looked up in the current
 * act, which is "one" unless a case chooses another, and this shows in the reported names.
 */
using Clv;
using static Clv.GameStateManager;

namespace Tests.State;

public class ConditionTests : StoryStage
{
    /// <summary>
    /// A name such as "ready" stands for a whole condition, whereas "mood" takes the value of the
    /// sub-condition that holds. With the dog called Ferry it becomes "two", which counts as true
    /// on its own and can also be compared.
    /// </summary>
    const string Expansions = """
        <expansions>
          <expansion name="ready" condition="lamp-given+met-joseph"/>
          <expansion name="mood"><subCondition condition="dog-name=Sunday" value="one"/><subCondition condition="dog-name=Ferry" value="two"/></expansion>
        </expansions>
        """;

    // lamp-given and met-joseph are true, nil and met-gamers are not, overworld-location is "gas-station", dog-name "Ferry" and d20-side "20".
    [Theory]
    [InlineData("lamp-given", true)]
    [InlineData("!lamp-given", false)]
    [InlineData("!!lamp-given", false)]
    [InlineData("lamp-given+met-joseph", true)]
    [InlineData("lamp-given+", false)]
    [InlineData("nil|lamp-given|", true)]
    [InlineData("nil|met-gamers|", false)]
    [InlineData("d20-side>19", true)]
    [InlineData("d20-side[gt]20", false)]
    [InlineData("d20-side[lt]21", true)]
    [InlineData("overworld-location=gas-station", true)]
    [InlineData("d20-side=020", false)]
    [InlineData("!overworld-location=church", false)]
    [InlineData("!(overworld-location=church)", true)]
    [InlineData("!(d20-side>20)", true)]
    [InlineData("(nil|lamp-given)+met-joseph", true)]
    [InlineData("lamp-given+(nil|met-gamers)+met-joseph", false)]
    [InlineData("lamp-given+(met-joseph+(nil|met-joseph))+!nil", true)]
    [InlineData("(!temp:footrace-done)+temp:cat-cheat-time", false)]
    [InlineData("(nil)=false", true)]
    [InlineData("ready", true)]
    [InlineData("!ready|nil", false)]
    [InlineData("mood", true)]
    [InlineData("mood=two", true)]
    [InlineData("true", true)]
    [InlineData("temp:never", false)]
    public void ConditionIsEvaluated(string condition, bool expected)
    {
        // Some rows fix less obvious rules. A trailing '+' makes the condition false, a trailing
        // '|' changes nothing, and a doubled '!' does not cancel out. Equality compares text, so
        // "20" differs from "020". A comparison is negated only through parentheses.
        Begin(expansions: Expansions);
        ApplyVariableChange("lamp-given=true,met-joseph=true,dog-name=Ferry,overworld-location=gas-station,d20-side=20");
        Assert.Equal(expected, CheckCondition(condition));
        // The second time, the condition has already been parsed.
        Assert.Equal(expected, CheckCondition(condition));
    }

    [Theory]
    [InlineData("nil|nil+nil", "You cannot mix '+' and '|' in individual conditions. Try explicitly grouping with parentheses.")]
    [InlineData("lamp-given+(nil|nil+nil)", "You cannot mix '+' and '|' in individual conditions. Try explicitly grouping with parentheses.")]
    [InlineData("nobody", "No such game variable 'one:nobody'.")]
    [InlineData("(3)", "No such game variable 'one:3'.")]
    [InlineData("!d20-side>3", "No such game variable 'one:!d20-side'.")]
    public void InvalidConditionIsReported(string condition, string message)
    {
        Begin();
        // Only the message is compared exactly, as the exception type may differ between the rows.
        // In "!d20-side>3" the '!' becomes part of the variable name, and a number in parentheses
        // is looked up as a variable too.
        Assert.Equal(message, Assert.ThrowsAny<Exception>(() => CheckCondition(condition)).Message);
    }

    [Fact]
    public void EmptyConditionReturnsDefault()
    {
        Begin();
        // The second argument is the answer for an empty condition. Without it, the answer is
        // false.
        Assert.True(CheckCondition("", true));
        Assert.False(CheckCondition(null));
    }

    [Fact]
    public void UnqualifiedNamesBelongToCurrentAct()
    {
        Begin();
        SetGameVar("two:lamp-given", true);
        Assert.False(CheckCondition("(lamp-given)"));
        // The same text is evaluated again in another act. A parsed condition that is kept for
        // reuse must therefore not hold on to the act in which it was first looked up.
        main.currentActData = manifest.GetAct("two");
        Assert.True(CheckCondition("(lamp-given)"));
    }

    [Fact]
    public void ConditionGroupBecomesNumber()
    {
        const string Groups = """
            <groups>
              <conditionGroup name="three"><condition>true</condition><condition>nil</condition><!-- <conditionGroup name="none"/> --><condition>!nil</condition></conditionGroup>
              <conditionGroup name="times"><allValues>time-section</allValues></conditionGroup>
              <conditionGroup name="empty"/>
            </groups>
            """;
        // Act five, because the group names time-section without a prefix and that variable
        // belongs to this act.
        Begin(Act.ActFive, addComponents: () => new Node("Chaos").Add(new ChaosManager { chaosData = new TextAsset("groups", Groups) }));
        SetGameVar("time-section", "afternoon");
        // The conditions yield 1, 0, 1, which is binary 101 or 5, and the large variant multiplies
        // by 1000. As the pattern is symmetrical, it does not show which end comes first.
        Assert.Equal(5000, ChaosManager.GetGroupInt("three", ChaosRecipe.ConditionsToBinaryLarge));
        Assert.Equal(2, ChaosManager.GetGroupInt("times", ChaosRecipe.ConditionsToBinary));
        Assert.Equal(0, ChaosManager.GetGroupInt("empty", ChaosRecipe.ConditionsToSum));
        // The group with this name stands inside an XML comment and must not be registered.
        Assert.False(ChaosManager.HasGroup("none"));
        Assert.Equal("No condition group 'none'", Assert.Throws<KeyNotFoundException>(() => ChaosManager.GetGroupInt("none", ChaosRecipe.ConditionsToSum)).Message);
    }
}
