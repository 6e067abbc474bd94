using Clv;

namespace Tests.Locations;

/// <summary>The hall below: where one arrives, and that one gets down, up and out.</summary>
public class HotmkTests : TapStage
{
    const string Hosts = "three:hotmk-talked-to-donald-and-zari-after-zaveri=true";

    static CharacterManager Who(string name) => Stage.Find(name).Get<CharacterManager>();

    static void Arrive(string story = "")
    {
        Come("Hotmk", "raverav-companion+ravida-limp" + (story == "" ? "" : "+" + story));
        Stage.Play(1);
    }

    /// <summary>Where one came from, and what has happened since, say where one is, and who leads.</summary>
    [Theory]
    [InlineData("", "Broken", "Ravida", 1, false)]
    [InlineData("three:hotmk-entry-point=somewhere", "Broken", "Ravida", 1, false)]
    [InlineData("three:hotmk-entry-point=fixed-bridge+" + Hosts, "Fixed", "Ravida", 1, false)]
    [InlineData("three:hotmk-entry-point=donald+three:distillery-completed-graveyard=true", "Donald", "Raverav", 0, false)]
    [InlineData("three:hotmk-entry-point=zaveri+three:zaveri-played-glitch=true", "Zaveri", "Ravida", 0, false)]
    [InlineData("three:hotmk-entry-point=zaveri+three:zaveri-played-full=true", "Ending", "Ravida", 0, true)]
    [InlineData("three:hotmk-entry-point=zaveri+three:zaveri-played-full=true+" + Hosts, "Zaveri", "Ravida", 0, false)]
    public void OneArrivesWhereTheStoryHasGotTo(string story, string spots, string leader, int above, bool held)
    {
        Arrive(story);
        string[] party = leader == "Ravida" ? ["Ravida", "Raverav", "Duvo", "Vodizuv"] : ["Raverav", "Ravida", "Duvo", "Vodizuv"];
        Assert.Equal(Who(leader), Marker.main.manager);
        Assert.Equal(Who(leader).node, Stage.FindTagged("Player"));
        Assert.Equal(held, Marker.main.locked);
        for (int i = 0; i < party.Length; i++)
        {
            var spot = Stage.Find($"/Spots/{spots}{i + 1}");
            Assert.True(Vector3.Distance(spot.Position, Who(party[i]).node.Position) < 1.2f, $"{party[i]} stands at {Who(party[i]).node.Position}");
            // Each goes with the one before.
            Assert.Equal(i == 0 ? null : Who(party[i - 1]).agent, Who(party[i]).follower.target);
        }
        Assert.Equal(above == 1, HotmkCamera.main.atTop);
        Assert.Equal(above == 1 ? "PseudoPlayer" : "Player", Actor.playerTag);
        Assert.Equal(1 - above, Math.Clamp(HotmkCamera.main.normalizedLocation, 0, 1), 0.05f);
    }
}
