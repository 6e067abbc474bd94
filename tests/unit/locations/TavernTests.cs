/*
 * Checks the crossing in front of the tavern, with its cycle of traffic lights and green on
 * request, and the events that lead inside. The light tests read the colours from the active
 * glasses of the signals with GetShownColours and compare them as text, after playing fixed
 * stretches of the cycle.
 */
using Clv;

namespace Tests.Locations;

public class TavernTests : PlayerStage
{
    static string GetShownColours(params string[] signals)
    {
        string shown = "";
        // Lists the signals in the given order, so "Green Red" means that the first shows green
        // and the second red. A signal with two lit glasses would add a word and fail the
        // comparison.
        foreach (string signal in signals)
            foreach (string colour in new[] { "Red", "Yellow", "Green" })
                if (Stage.Find($"Crossing/Cable/Span/{signal}/Light/Turned/Case/Glasses/{colour}").Exists()) shown += colour + " ";
        return shown.TrimEnd();
    }

    /// <summary>Both directions have red before one of them gets green.</summary>
    [Fact]
    public void TrafficLightsAlternate()
    {
        EnterScene("TavernActThree");
        string[] turns = ["Green Red", "Yellow Red", "Red Red", "Red Green", "Red Yellow", "Red Red", "Green Red", "Yellow Red"];
        // Time played before each check, not since the start: the checks fall at 14, 18, 22, 31,
        // 42, 45, 49 and 64 seconds.
        float[] seconds = [14, 4, 4, 9, 11, 3, 4, 15];
        for (int i = 0; i < turns.Length; i++)
        {
            Stage.Play(seconds[i]);
            Assert.Equal(turns[i], GetShownColours("One", "Two"));
            Assert.Equal(turns[i], GetShownColours("Three", "Four"));
        }
    }

    /// <summary>If the light has just been green, the other direction is next, and gets its full phase.</summary>
    [Theory]
    [InlineData(10, "Red Green")]
    [InlineData(17, "Red Green")]
    [InlineData(30, "Green Red")]
    public void RequestedGreenComesNextAndLastsFullPhase(float seconds, string expected)
    {
        EnterScene("TavernActThree");
        Stage.Play(seconds);
        Stage.Find("Turns").Send("TurnGreen");
        Stage.Play(1.2f);
        Assert.Equal(expected, GetShownColours("One", "Two"));
        Stage.Play(13);
        // More than 14 seconds after the request the green must still be there, so it was not cut
        // short by the interrupted cycle.
        Assert.Equal(expected, GetShownColours("One", "Two"));
    }

    [Theory]
    [InlineData("enter-tavern-door", false, true)]
    [InlineData("end-door-conversation", true, true)]
    [InlineData("end-door-conversation", false, false)]
    public void TavernIsEnteredOnlyWhenRequested(string eventName, bool enterAtConversationEnd, bool isEntered)
    {
        // Written out in lower case, since formatting a bool directly would give "True".
        EnterScene("TavernActThree", $"three:tavern-enter-at-conversation-end={(enterAtConversationEnd ? "true" : "false")}");
        EventManager.TriggerEvent(eventName);
        Assert.Equal(isEntered, WaitFor(() => Stage.SceneName != "TavernActThree", 8));
    }
}
