using Clv;
using Clv.UI;
using Tests.State;

namespace Tests.Interaction;

/// <summary>Uses a player who can approach an actor, whose tab records what it shows.</summary>
public class ActorTests : StoryStage
{
    class Tab : IActorTab
    {
        public bool opened, removed;
        public string contents;
        public Action<string> choose;

        public void Open() => opened = true;
        public void Close() => opened = false;
        public void Remove() => removed = true;
        public bool GetVisibleState() => opened;
        public bool GetOpenedState() => opened;
        public Vector2 GetViewportPosition() => default;
        public void SetActionHandler(Action<string> handler) => choose = handler;
        public void SetListener(Node node) { }
        public void SetTrackTransform(Node transform) { }
        public void SetRestPlacement(ActorTabPlacement placement) { }
        public void SetLocking(ActorTabLocking locking) { }
        public void SetContents(string label, string[] symbols) => contents = $"{label}: {string.Join(" ", symbols)}";
        public void SetPriorities(float[] priorities) { }
        public void SetAlpha(float alpha) { }
        public void SetDebugLocData(string us, string tid) { }
    }

    /// <summary>Records its phases, and ends when requested.</summary>
    class Work : ActorAction
    {
        public bool endsAtOnce, fails;
        public override void OnActionStart() => told.Add($"{name} {symbol} starts");
        public override void OnActionReady()
        {
            told.Add($"{name} {symbol} works");
            if (fails) throw new InvalidOperationException("Nothing works");
            if (endsAtOnce) Release();
        }
        public override void OnActionEnd() => told.Add($"{name} {symbol} ends");
    }

    static readonly List<string> told = [];
    static Tab tab;
    readonly Func<string, ActorTabPlacement, IActorTab> usualTab = Actor.createTab;
    Node player;

    public ActorTests()
    {
        told.Clear();
        tab = null;
        Actor.createTab = (_, _) => tab = new Tab();
        Begin(more: () =>
        {
            new Node("Manager").Add<ActorManager>();
            player = new Node("Player") { tag = "Player", LocalPosition = new Vector3(9, 0, 0) };
            player.Add<BoxCollider>();
            player.Add<RigidBody>();
            Make("Joseph", 0, new Work { symbol = "Talk" }, new Work { symbol = "Look", condition = "met-joseph" });
            Make("Gate", -9, new Work { symbol = "Exit" });
        });
        foreach (string name in (string[])["actor-lock", "actor-release"]) EventManager.AddEventListener(name, () => told.Add(name));
        Stage.Play(0.1f);
    }

    static void Make(string name, float x, params ActorAction[] actions)
    {
        var node = new Node(name) { LocalPosition = new Vector3(x, 0, 0) };
        node.Add(new BoxCollider { trigger = true, size = new Vector3(3) });
        node.Add(new Actor { labels = [new ActorLabel { text = name }] });
        foreach (var action in actions) node.Add(action);
    }

    public override void Dispose()
    {
        Actor.createTab = usualTab;
        Layer.Reset();
        base.Dispose();
    }

    static Actor Of(string name) => Stage.Find(name).Get<Actor>();

    static string Told()
    {
        string all = string.Join(", ", told);
        told.Clear();
        return all;
    }

    void Approach(float x)
    {
        player.Position = new Vector3(x, 0, 0);
        Stage.Play(0.05f);
    }

    [Fact]
    public void TheOfferOpensWhenThePlayerComesAndFollowsTheStory()
    {
        Assert.Null(tab);
        Approach(0);
        Assert.True(tab.opened);
        Assert.Equal("Joseph: Talk", tab.contents);
        GameStateManager.SetGameVar("met-joseph", true);
        Stage.Play(0.05f);
        Assert.Equal("Joseph: Talk Look", tab.contents);
        Actor.suppressAll = true;
        Stage.Step();
        Assert.False(tab.opened);
        Actor.suppressAll = false;
        Approach(9);
        Assert.True(tab.removed);
        Assert.Null(Of("Joseph").tab);
    }

    [Fact]
    public void NobodyIsOfferedWhoHasGone()
    {
        var joseph = new Node("Joseph himself");
        Of("Joseph").track = joseph;
        Approach(0);
        Assert.True(tab.opened);
        joseph.Active = false;
        Stage.Step();
        Assert.False(tab.opened);
        joseph.Active = true;
        Stage.Step();
        Assert.True(tab.opened);
        joseph.Destroy();
        Stage.Play(0.05f);
        Assert.False(tab.opened);
    }

    [Fact]
    public void AnActionLocksWorksAndGivesBackInThisOrder()
    {
        ((Work)Of("Joseph").Find("Talk")).endsAtOnce = true;
        Approach(0);
        tab.choose("Talk");
        Stage.Step();
        Assert.False(tab.opened);
        Assert.Equal("actor-lock, Joseph Talk starts", Told());
        Stage.Play(0.4f);
        Assert.Equal("", Told());
        Stage.Play(1.2f);
        Assert.Equal("Joseph Talk works, Joseph Talk ends, actor-release", Told());
        Assert.True(tab.opened);
        Assert.Null(Actor.current);
    }

    // While one action is running, another one is requested. The first one must release everything before the second one starts.
    [Theory]
    [InlineData("Gate", "Exit", "Joseph Talk ends, actor-release, actor-lock, Gate Exit starts")]
    [InlineData("Joseph", "Look", "Joseph Talk ends, actor-release, actor-lock, Joseph Look starts")]
    [InlineData("Joseph", "Talk", "")]
    public void ARequestDuringAnActionLeavesNothingBehind(string who, string what, string expected)
    {
        GameStateManager.SetGameVar("met-joseph", true);
        Stage.Play(0.05f);
        Of("Joseph").Trigger("Talk");
        Stage.Step();
        Told();
        Of(who).Trigger(what);
        Stage.Step();
        Assert.Equal(expected, Told());
        Of(who).activeAction.Release();
        Of(who).activeAction.Release();
        Stage.Play(1);
        Assert.Equal($"{who} {what} ends, actor-release", Told());
        Assert.All(Stage.All<Actor>(), a => Assert.Null(a.activeAction));
    }

    [Fact]
    public void TheRescueWaitsForAPauseAndTheWorkBeginsOnce()
    {
        var talk = Of("Joseph").Find("Talk");
        talk.panicTimeout = 1;
        talk.minDuration = 3;
        Of("Joseph").Trigger("Talk");
        Stage.Step();
        Layer.Increment(Layer.MainMenu);
        Stage.Play(2);
        Told();
        Layer.Decrement(Layer.MainMenu);
        Stage.Play(0.05f);
        Assert.Equal("Joseph Talk works", Told());
        Stage.Play(4);
        Assert.Equal("", Told());
    }

    [Fact]
    public void WorkThatFailsGivesThePlayerBack()
    {
        ((Work)Of("Joseph").Find("Talk")).fails = true;
        Of("Joseph").Trigger("Talk");
        Stage.Play(2);
        Assert.Single(errors);
        errors.Clear();
        Assert.Equal("actor-lock, Joseph Talk starts, Joseph Talk works, Joseph Talk ends, actor-release", Told());
        Assert.Null(Actor.current);
    }

    [Fact]
    public void AnEndingThatIsCutShortTakesNothingFromTheNext()
    {
        var marker = new Node("Marker").Add<Marker>();
        Of("Joseph").Trigger("Talk");
        Stage.Play(0.1f);
        Of("Joseph").activeAction.Release();
        Stage.Play(0.1f);
        Told();
        Of("Gate").Trigger("Exit");
        Stage.Play(0.8f);
        Assert.Equal("Joseph Talk ends, actor-release, actor-lock, Gate Exit starts, Gate Exit works", Told());
        Assert.Equal(1, marker.lockCount);
    }

    [Fact]
    public void AnActorThatGoesAwayGivesThePlayerBack()
    {
        Of("Joseph").Trigger("Talk");
        Stage.Step();
        Of("Joseph").node.Active = false;
        Assert.Null(Actor.current);
        Assert.Equal("actor-lock, Joseph Talk starts, Joseph Talk ends, actor-release", Told());
    }
}
