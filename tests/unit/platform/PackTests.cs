using Clv;
using Tests.State;

namespace Tests.Platform;

public class PackTests : StoryStage
{
    /// <summary>Provides packs as the test decides.</summary>
    class Store : PackService
    {
        public readonly HashSet<string> there = ["act1a", "act1b", "act2b", "act3a", "act3b", "act4a", "act4b", "act5a", "act5b"];
        public readonly List<string> asked = [];
        public PackRequest request;
        public bool accepts;

        public override bool IsDownloaded(string pack) => there.Contains(pack);
        public override CellularConfirmation ConfirmCellular() => new() { accepted = accepts };
        public override PackRequest Download(string pack)
        {
            asked.Add(pack);
            return request = new PackRequest { status = PackStatus.Retrieving };
        }

        public void Finish(PackStatus status)
        {
            if (status == PackStatus.Available) there.Add("act2a");
            request.status = status;
        }
    }

    readonly Store store = new();

    public PackTests()
    {
        PackService.main = store;
        Stage.SceneSource = _ => () =>
        {
            var managers = new Node("_Managers");
            managers.Add(new GameStateManager());
            managers.Add<EventManager>();
            managers.Add<LocManager>();
            managers.Add<SceneChangeManager>();
        };
        Stage.Enter("Somewhere");
    }

    public override void Dispose()
    {
        PackService.main = new PackService();
        Stage.SceneSource = SceneFiles.Builder;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    static void Travel(string place)
    {
        SceneChangeManager.PausableLoadScene(place);
        Stage.Play(0.1f);
    }

    [Fact]
    public void WhatIsThereIsEnteredAtOnce()
    {
        Travel("Overworld");
        Assert.Equal("Overworld", Stage.SceneName);
        Travel("Revidod");
        Assert.Equal("Revidod", Stage.SceneName);
    }

    [Theory]
    [InlineData(PackStatus.Available, "Bureau")]
    [InlineData(PackStatus.Failed, "Revidod")]
    [InlineData(PackStatus.WaitingForWifi, "Revidod")]
    public void AMissingPackIsWaitedForUntilItComesOrFails(PackStatus end, string leadsTo)
    {
        Travel("Bureau");
        Assert.Equal("Somewhere", Stage.SceneName);
        store.Finish(end);
        Stage.Play(1);
        Assert.Equal(leadsTo, Stage.SceneName);
        if (leadsTo == "Bureau") return;
        // The next attempt starts from the beginning.
        Travel("Bureau");
        store.Finish(PackStatus.Available);
        Stage.Play(1);
        Assert.Equal("Bureau", Stage.SceneName);
    }

    [Fact]
    public void AJourneyTakesOverWhatIsAlreadyOnItsWay()
    {
        Stage.Play(1);
        Travel("Bureau");
        Assert.Equal(["act2a"], store.asked);
        store.accepts = true;
        store.Finish(PackStatus.WaitingForWifi);
        Stage.Play(1);
        store.Finish(PackStatus.Available);
        Stage.Play(1);
        Assert.Equal("Bureau", Stage.SceneName);
    }
}
