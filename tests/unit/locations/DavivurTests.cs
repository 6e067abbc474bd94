using Clv;

namespace Tests.Locations;

public class DavivurTests : TapStage
{
    static void Come(string scene, string story = "")
    {
        Begin();
        foreach (string name in story.Split('+', StringSplitOptions.RemoveEmptyEntries)) GameStateManager.SetGameVar("one:" + name, true);
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter(scene));
        Stage.Step();
    }

    static void Tell(string name) => EventManager.TriggerEvent("davivur-mine-portal-" + name);

    /// <summary>He has thirteen metres to walk, she has four; whoever is told last may be the first to stand there.</summary>
    [Theory]
    [InlineData(0, 9.5f)]
    [InlineData(8, 13)]
    public void AtThePortalTheyTalkWhenBothStandThere(float sheWaits, float seconds)
    {
        Come("DavivurMinePortal");
        Stage.Play(1);
        Tell("raverav-ends-call");
        Stage.Play(sheWaits);
        Tell("raverav-pockets-phone");
        Stage.Play(seconds - sheWaits - 1.5f);
        Assert.True(Actor.suppressAll);
        Stage.Play(1.5f);
        Assert.False(Actor.suppressAll);
        Assert.True(Vector3.Distance(Places.P("RavidaEnterPosition"), Marker.main.followerPosition) < 0.6f);
        Assert.True(Marker.main.locked);
        Tell("met-raverav");
        Assert.True(Marker.main.unlocked);
    }

    [Fact]
    public void WhoComesBackToThePortalIsNotAStranger()
    {
        Come("DavivurMinePortal", "met-raverav");
        Stage.Play(0.2f);
        var place = Marker.main.followerPosition;
        Tell("raverav-ends-call");
        Tell("raverav-pockets-phone");
        Stage.Play(3);
        Assert.Equal(place, Marker.main.followerPosition);
        Assert.True(Marker.main.unlocked && !Actor.suppressAll);
    }
}
