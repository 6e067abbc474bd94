using Clv;

namespace Tests.Locations;

public class TavernTests : TapStage
{
    static string Shown(params string[] signals)
    {
        string shown = "";
        foreach (string signal in signals)
            foreach (string colour in new[] { "Red", "Yellow", "Green" })
                if (Stage.Find($"Crossing/Cable/Span/{signal}/Light/Turned/Case/Glasses/{colour}").Exists()) shown += colour + " ";
        return shown.TrimEnd();
    }

    /// <summary>Nobody has ever come to harm here: both roads have red before one of them gets green.</summary>
    [Fact]
    public void TheLightsTakeTurns()
    {
        Come("TavernActThree");
        string[] turns = ["Green Red", "Yellow Red", "Red Red", "Red Green", "Red Yellow", "Red Red", "Green Red", "Yellow Red"];
        float[] seconds = [14, 4, 4, 9, 11, 3, 4, 15];
        for (int i = 0; i < turns.Length; i++)
        {
            Stage.Play(seconds[i]);
            Assert.Equal(turns[i], Shown("One", "Two"));
            Assert.Equal(turns[i], Shown("Three", "Four"));
        }
    }

    [Theory]
    [InlineData("enter-tavern-door", false, true)]
    [InlineData("end-door-conversation", true, true)]
    [InlineData("end-door-conversation", false, false)]
    public void OneGoesInWhenOneHasSaidSo(string happens, bool said, bool entered)
    {
        Come("TavernActThree", $"three:tavern-enter-at-conversation-end={(said ? "true" : "false")}");
        EventManager.TriggerEvent(happens);
        Assert.Equal(entered, WaitFor(() => Stage.SceneName != "TavernActThree", 8));
    }
}
