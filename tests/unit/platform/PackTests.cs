/*
 * Tests how a change of scene waits for a pack that is not yet downloaded. A fake service replaces
 * the shared PackService.Main, and every scene name gets the same few managers, so only names and
 * states of packs matter. A test travels to a scene, lets the service finish its last request with
 * some status, and checks which scene is then open.
 */
using Clv;
using Tests.State;

namespace Tests.Platform;

public class PackTests : StoryStage
{
    /// <summary>Provides packs as the test decides.</summary>
    class FakePackService : PackService
    {
        /// <summary>
        /// "act2a" is missing at first, and the scene "Bureau" needs it.
        /// </summary>
        public readonly HashSet<string> Downloaded = ["act1a", "act1b", "act2b", "act3a", "act3b", "act4a", "act4b", "act5a", "act5b"];
        public readonly List<string> Requested = [];
        public PackRequest Request;
        public bool AcceptsCellular;

        public override bool IsDownloaded(string pack) => Downloaded.Contains(pack);
        public override CellularConfirmation ConfirmCellular() => new() { IsAccepted = AcceptsCellular };
        public override PackRequest Download(string pack)
        {
            Requested.Add(pack);
            return Request = new PackRequest { Status = PackStatus.Retrieving };
        }

        public void Finish(PackStatus status)
        {
            // The pack is added before the status changes, so code that sees Available also finds
            // the pack downloaded.
            if (status == PackStatus.Available) Downloaded.Add("act2a");
            Request.Status = status;
        }
    }

    readonly FakePackService service = new();

    public PackTests()
    {
        // The fake must be in place before the scene is entered, because the managers start there.
        PackService.Main = service;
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
        // Both settings are static and would otherwise affect later tests.
        PackService.Main = new PackService();
        Stage.SceneSource = SceneFiles.GetBuilder;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    static void Travel(string scene)
    {
        SceneChangeManager.PausableLoadScene(scene);
        Stage.Play(0.1f);
    }

    [Fact]
    public void SceneOfInstalledPackLoadsAtOnce()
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
    public void SceneWaitsForMissingPack(PackStatus finalStatus, string expectedScene)
    {
        Travel("Bureau");
        Assert.Equal("Somewhere", Stage.SceneName);
        service.Finish(finalStatus);
        Stage.Play(1);
        Assert.Equal(expectedScene, Stage.SceneName);
        if (expectedScene == "Bureau") return;
        // The next attempt starts from the beginning.
        Travel("Bureau");
        service.Finish(PackStatus.Available);
        Stage.Play(1);
        Assert.Equal("Bureau", Stage.SceneName);
    }

    [Fact]
    public void TravellingReusesBackgroundDownload()
    {
        Stage.Play(1);
        Travel("Bureau");
        // The background download has begun during the first second, and travelling must join it
        // instead of requesting the pack again.
        Assert.Equal(["act2a"], service.Requested);
        // With cellular data accepted, waiting for Wi-Fi no longer ends the journey at "Revidod",
        // and the same request can still finish.
        service.AcceptsCellular = true;
        service.Finish(PackStatus.WaitingForWifi);
        Stage.Play(1);
        service.Finish(PackStatus.Available);
        Stage.Play(1);
        Assert.Equal("Bureau", Stage.SceneName);
    }
}
