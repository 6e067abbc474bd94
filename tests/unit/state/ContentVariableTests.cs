/*
 * Runs the validator for conditions in game content and compares the message of the exception it
 * throws, or null if there is none. Messages repeat the source, "here", so that a mistake can be
 * found in the content.
 */
using Clv;

namespace Tests.State;

public class ContentVariableTests : StoryStage
{
    [Theory]
    [InlineData("lamp-given+!met-joseph", null)]
    [InlineData("(lamp-given|temp:anything)+d20-side[gt]3", null)]
    [InlineData("five:time-section=noon", "Bad value 'noon' for variable 'five:time-section' from 'here'")]
    [InlineData("lamp-givn", "Couldn't find variable/aggregate named 'lamp-givn' from 'here'")]
    [InlineData("nil|nil+nil", "Mixing '+' and '|' in individual conditions: 'nil|nil+nil' from 'here'")]
    public void OnlyInvalidConditionsAreReported(string condition, string mistake)
        => Assert.Equal(mistake, Record.Exception(() => GameVariableValidator.AssertValidGameVariables(condition, "here", "one"))?.Message);
}
