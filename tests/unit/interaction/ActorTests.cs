/*
 * Checks when actors show their tabs and in which order their actions lock the player, start,
 * work, end and release the player. The constructor replaces the static Actor.TabFactory, so the
 * tab that an actor creates ends up in the field tab, where tests read its state and choose
 * actions. RecordedAction and the listeners for the lock and release events write to one shared
 * log, which makes their order comparable as a single string. Tests advance the stage and then
 * take the log. Dispose restores the factory and resets the layers, as both are static.
 */
using Clv;
using Clv.UI;
using Tests.State;

namespace Tests.Interaction;

/// <summary>Uses a player character and two actors, whose tabs record what they show.</summary>
public class ActorTests : StoryStage
{
    /// <summary>
    /// Keeps what the actor last told it. Being visible and being open are the same here, and
    /// ChooseAction holds the actor's own handler, so a test can call it as a press on the tab
    /// would. The setters with empty bodies drop their values.
    /// </summary>
    class FakeTab : IActorTab
    {
        public bool IsOpen, IsRemoved;
        public string Contents;
        public Action<string> ChooseAction;

        public void Open() => IsOpen = true;
        public void Close() => IsOpen = false;
        public void Remove() => IsRemoved = true;
        public bool GetVisibleState() => IsOpen;
        public bool GetOpenedState() => IsOpen;
        public Vector2 GetViewportPosition() => default;
        public void SetActionHandler(Action<string> handler) => ChooseAction = handler;
        public void SetListener(Node node) { }
        public void SetTrackTransform(Node transform) { }
        public void SetRestPlacement(ActorTabPlacement placement) { }
        public void SetLocking(ActorTabLocking locking) { }
        public void SetContents(string label, string[] symbols) => Contents = $"{label}: {string.Join(" ", symbols)}";
        public void SetPriorities(float[] priorities) { }
        public void SetAlpha(float alpha) { }
        public void SetDebugLocData(string us, string tid) { }
    }

    /// <summary>Records its phases. Can end or fail as soon as it is ready.</summary>
    class RecordedAction : ActorAction
    {
        public bool endsAtOnce, fails;
        public override void OnActionStart() => log.Add($"{name} {symbol} starts");
        public override void OnActionReady()
        {
            log.Add($"{name} {symbol} works");
            // Thrown before the check of endsAtOnce, so a failing action never calls Release
            // itself.
            if (fails) throw new InvalidOperationException("Nothing works");
            if (endsAtOnce) Release();
        }
        public override void OnActionEnd() => log.Add($"{name} {symbol} ends");
    }

    /// <summary>
    /// Static because the actions write to it without a reference to the test. It outlives a single
    /// test, so the constructor clears it.
    /// </summary>
    static readonly List<string> log = [];
    static FakeTab tab;
    /// <summary>
    /// Field initialisers run before the constructor's body, so this still gets the factory from
    /// before the replacement.
    /// </summary>
    readonly Func<string, ActorTabPlacement, IActorTab> originalCreateTab = Actor.TabFactory;
    Node player;

    public ActorTests()
    {
        log.Clear();
        tab = null;
        Actor.TabFactory = (_, _) => tab = new FakeTab();
        Begin(addComponents: () =>
        {
            new Node("Manager").Add<ActorManager>();
            // The volumes are 3 wide and reach 1.5 to each side of 0 and -9, so the player starts
            // outside both. At 0, the player is only in Joseph's.
            player = new Node("Player") { tag = "Player", LocalPosition = new Vector3(9, 0, 0) };
            player.Add<BoxCollider>();
            player.Add<RigidBody>();
            CreateActor("Joseph", 0, new RecordedAction { symbol = "Talk" }, new RecordedAction { symbol = "Look", condition = "met-joseph" });
            CreateActor("Gate", -9, new RecordedAction { symbol = "Exit" });
        });
        foreach (string name in (string[])["actor-lock", "actor-release"]) EventManager.AddEventListener(name, () => log.Add(name));
        Stage.Play(0.1f);
    }

    static void CreateActor(string name, float x, params ActorAction[] actions)
    {
        var node = new Node(name) { LocalPosition = new Vector3(x, 0, 0) };
        node.Add(new BoxCollider { trigger = true, size = new Vector3(3) });
        node.Add(new Actor { labels = [new ActorLabel { text = name }] });
        foreach (var action in actions) node.Add(action);
    }

    public override void Dispose()
    {
        Actor.TabFactory = originalCreateTab;
        Layer.Reset();
        base.Dispose();
    }

    static Actor FindActor(string name) => Stage.Find(name).Get<Actor>();

    /// <summary>
    /// Empties the log as well, so each check sees just the entries since the previous call.
    /// </summary>
    static string TakeLog()
    {
        string all = string.Join(", ", log);
        log.Clear();
        return all;
    }

    void MovePlayerTo(float x)
    {
        player.Position = new Vector3(x, 0, 0);
        Stage.Play(0.05f);
    }

    [Fact]
    public void TabOpensNearActorAndShowsAvailableActions()
    {
        // Still null from the constructor: no tab is created while the player is away.
        Assert.Null(tab);
        MovePlayerTo(0);
        Assert.True(tab.IsOpen);
        Assert.Equal("Joseph: Talk", tab.Contents);
        GameStateManager.SetGameVar("met-joseph", true);
        Stage.Play(0.05f);
        Assert.Equal("Joseph: Talk Look", tab.Contents);
        Actor.suppressAll = true;
        Stage.Step();
        Assert.False(tab.IsOpen);
        Actor.suppressAll = false;
        MovePlayerTo(9);
        Assert.True(tab.IsRemoved);
        Assert.Null(FindActor("Joseph").tab);
    }

    [Fact]
    public void TabClosesWhenTrackedNodeDisappears()
    {
        var joseph = new Node("Joseph himself");
        FindActor("Joseph").track = joseph;
        MovePlayerTo(0);
        Assert.True(tab.IsOpen);
        // An inactive node closes the tab for as long as it is inactive, while a destroyed one,
        // further down, must not count as "no node to track", which would leave the tab open.
        joseph.IsActive = false;
        Stage.Step();
        Assert.False(tab.IsOpen);
        joseph.IsActive = true;
        Stage.Step();
        Assert.True(tab.IsOpen);
        joseph.Destroy();
        Stage.Play(0.05f);
        Assert.False(tab.IsOpen);
    }

    [Fact]
    public void ActionRunsItsPhasesInOrder()
    {
        ((RecordedAction)FindActor("Joseph").Find("Talk")).endsAtOnce = true;
        MovePlayerTo(0);
        tab.ChooseAction("Talk");
        Stage.Step();
        Assert.False(tab.IsOpen);
        Assert.Equal("actor-lock, Joseph Talk starts", TakeLog());
        Stage.Play(0.4f);
        // Being locked and started isn't enough: the action begins its work later than 0.4 s after
        // the choice, but within the next 1.2 s.
        Assert.Equal("", TakeLog());
        Stage.Play(1.2f);
        Assert.Equal("Joseph Talk works, Joseph Talk ends, actor-release", TakeLog());
        Assert.True(tab.IsOpen);
        Assert.Null(Actor.current);
    }

    // "Talk" is running when an action is requested. It must release everything before another one starts, and does not start again itself.
    [Theory]
    [InlineData("Gate", "Exit", "Joseph Talk ends, actor-release, actor-lock, Gate Exit starts")]
    [InlineData("Joseph", "Look", "Joseph Talk ends, actor-release, actor-lock, Joseph Look starts")]
    [InlineData("Joseph", "Talk", "")]
    public void RunningActionEndsBeforeAnotherStarts(string actorName, string actionName, string expectedLog)
    {
        // Makes "Look" available, which the second case needs.
        GameStateManager.SetGameVar("met-joseph", true);
        Stage.Play(0.05f);
        FindActor("Joseph").Trigger("Talk");
        Stage.Step();
        // Drops the entries from the start of "Talk", so the next check sees what the second
        // trigger causes.
        TakeLog();
        FindActor(actorName).Trigger(actionName);
        Stage.Step();
        Assert.Equal(expectedLog, TakeLog());
        FindActor(actorName).activeAction.Release();
        // The action is still active after the first call, as its release takes time. The second
        // call must not log another end or another "actor-release".
        FindActor(actorName).activeAction.Release();
        Stage.Play(1);
        Assert.Equal($"{actorName} {actionName} ends, actor-release", TakeLog());
        Assert.All(Stage.FindAll<Actor>(), a => Assert.Null(a.activeAction));
    }

    [Fact]
    public void PanicTimeoutWaitsForUnpauseAndStartsActionOnce()
    {
        var talk = FindActor("Joseph").Find("Talk");
        talk.panicTimeout = 1;
        talk.minDuration = 3;
        FindActor("Joseph").Trigger("Talk");
        Stage.Step();
        // The menu stays open for 2 s, twice the panic timeout.
        Layer.Increment(Layer.MainMenu);
        Stage.Play(2);
        // If the action had begun its work behind the menu, that entry would be lost here and the
        // next check would fail.
        TakeLog();
        Layer.Decrement(Layer.MainMenu);
        Stage.Play(0.05f);
        Assert.Equal("Joseph Talk works", TakeLog());
        // Longer than the minimum duration of 3 s, so a second start of the work would show up in
        // the log.
        Stage.Play(4);
        Assert.Equal("", TakeLog());
    }

    [Fact]
    public void FailedActionReleasesPlayer()
    {
        ((RecordedAction)FindActor("Joseph").Find("Talk")).fails = true;
        FindActor("Joseph").Trigger("Talk");
        Stage.Play(2);
        Assert.Single(errors);
        errors.Clear();
        Assert.Equal("actor-lock, Joseph Talk starts, Joseph Talk works, Joseph Talk ends, actor-release", TakeLog());
        Assert.Null(Actor.current);
    }

    [Fact]
    public void InterruptedReleaseKeepsPlayerLockedDuringNextAction()
    {
        var marker = new Node("Marker").Add<Marker>();
        FindActor("Joseph").Trigger("Talk");
        Stage.Play(0.1f);
        FindActor("Joseph").activeAction.Release();
        // Far shorter than the release takes, so "Exit" is triggered in the middle of it.
        Stage.Play(0.1f);
        TakeLog();
        FindActor("Gate").Trigger("Exit");
        Stage.Play(0.8f);
        Assert.Equal("Joseph Talk ends, actor-release, actor-lock, Gate Exit starts, Gate Exit works", TakeLog());
        // The rest of the first release must not unlock the marker, which would give 0, and its
        // lock must not remain beside the new one, which would give 2.
        Assert.Equal(1, marker.lockCount);
    }

    [Fact]
    public void DisabledActorReleasesAction()
    {
        FindActor("Joseph").Trigger("Talk");
        Stage.Step();
        // The release happens during this assignment: the checks follow without another step of
        // the stage.
        FindActor("Joseph").node.IsActive = false;
        Assert.Null(Actor.current);
        Assert.Equal("actor-lock, Joseph Talk starts, Joseph Talk ends, actor-release", TakeLog());
    }
}
