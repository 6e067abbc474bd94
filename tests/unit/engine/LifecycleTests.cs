/*
 * Checks when the engine calls behaviours, messages and coroutines, and what happens to objects on
 * destruction, a scene change or a new parent. Recorder and Worker add their calls to a static
 * list. The tests advance frames with Stage and compare the list including its order; TakeCalls
 * empties it, so the next comparison sees just the new calls.
 */
namespace Tests.Engine;

public class LifecycleTests : TestStage
{
    static readonly List<string> calls = [];

    /// <summary>
    /// The negative order puts B ahead of A, although its node is added later.
    /// </summary>
    [Order(-5)]
    class Early : Recorder { }

    class Recorder : Behaviour
    {
        protected override void Create() => calls.Add(name + " create");
        protected override void OnEnabled() => calls.Add(name + " enabled");
        protected override void Start() => calls.Add(name + " start");
        protected override void Update() => calls.Add(name + " update");
        protected override void OnDisabled() => calls.Add(name + " disabled");
        protected override void OnDestroyed() => calls.Add(name + " destroyed");
        protected void Hear() => calls.Add(name + " hears");
        public void Hear(string word) => calls.Add($"{name} hears {word}");
        public void Only(string word) => calls.Add(word);
    }

    public LifecycleTests() => calls.Clear();

    static string TakeCalls()
    {
        string all = string.Join(", ", calls);
        calls.Clear();
        return all;
    }

    [Fact]
    public void AllBehavioursAreCreatedBeforeAnyIsEnabled()
    {
        // Within Build, creation waits until all four nodes exist. C is inactive and is not even
        // created; D is disabled, so it is created, but neither enabled nor started.
        Stage.Build(() =>
        {
            new Node("A").Add<Recorder>();
            new Node("B").Add<Early>();
            new Node("C") { IsActive = false }.Add<Recorder>();
            new Node("D").Add<Recorder>().enabled = false;
        });
        Assert.Equal("B create, A create, D create, B enabled, A enabled", TakeCalls());
        Stage.Step();
        Assert.Equal("B start, A start, B update, A update", TakeCalls());
        // Outside Build, activation takes effect at once, while Start waits for the next frame.
        // Destroy is deferred: A gets one more update before it is disabled and destroyed.
        Stage.Find("C", true).IsActive = true;
        Assert.Equal("C create, C enabled", TakeCalls());
        Stage.Find("A").Destroy();
        Assert.True(Stage.Find("A").Exists());
        Stage.Step();
        Assert.Equal("C start, B update, A update, C update, A disabled, A destroyed", TakeCalls());
        Assert.Null(Stage.Find("A"));
    }

    [Fact]
    public void MessagesPreferMethodThatTakesArgument()
    {
        var node = new Node("A");
        node.Add<Recorder>().enabled = false;
        calls.Clear();
        Assert.True(node.Send("Hear", "this"));
        // No overload takes a number, so the method without parameters is called and the 5 is
        // dropped. Conversely, Only is not called without its argument. A disabled behaviour still
        // gets messages, an inactive node does not.
        Assert.True(node.Send("Hear", 5));
        Assert.True(node.Send("Hear"));
        Assert.False(node.Send("Only"));
        Assert.False(node.Send("Nothing"));
        node.IsActive = false;
        Assert.False(node.Send("Hear"));
        Assert.Equal("A hears this, A hears, A hears", TakeCalls());
    }

    class Worker : Behaviour
    {
        public IEnumerator<Wait> Outer()
        {
            calls.Add("outer");
            yield return StartCoroutine(Inner());
            calls.Add("outer goes on");
            yield return Wait.Seconds(0.1f);
            calls.Add("late");
        }

        IEnumerator<Wait> Inner()
        {
            yield return null;
            yield return null;
            calls.Add("inner ends");
        }

        public IEnumerator<Wait> Failing()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }

        public IEnumerator<Wait> Watching(bool sharesFailure)
        {
            var work = StartCoroutine(Failing());
            // Waiting for the coroutine itself passes its exception on, so Watching fails here as
            // well. Settled merely waits for the end, after which Failure can be read.
            yield return sharesFailure ? work : work.Settled;
            calls.Add("saw " + work.Failure.Message);
        }
    }

    [Fact]
    public void CoroutineResumesInFrameInWhichAwaitedCoroutineEnds()
    {
        var worker = new Node("A").Add<Worker>();
        // A coroutine runs to its first yield at once, hence "outer" before any frame. Inner then
        // takes two frames, and Outer goes on in the second.
        worker.StartCoroutine(worker.Outer());
        Assert.Equal("outer", TakeCalls());
        Stage.Step();
        Assert.Equal("", TakeCalls());
        Stage.Step();
        Assert.Equal("inner ends, outer goes on", TakeCalls());
        Stage.Play(0.05f);
        // Half of the wait of 0.1 seconds is over. Deactivating the node ends the coroutine and
        // activating it does not revive it, so "late" is not recorded.
        worker.node.IsActive = false;
        worker.node.IsActive = true;
        Stage.Play(0.2f);
        Assert.Equal("", TakeCalls());
    }

    [Fact]
    public void CoroutineFailureReachesWaitingCoroutines()
    {
        var worker = new Node("A").Add<Worker>();
        worker.StartCoroutine(worker.Watching(false));
        var sharing = worker.StartCoroutine(worker.Watching(true));
        Stage.Play(0.1f);
        Assert.Equal("saw broken", TakeCalls());
        Assert.Equal("broken", sharing.Failure.Message);
        // Once for the failure that is not shared, and once for the two coroutines that share the other one.
        Assert.Equal(2, errors.FindAll(error => error.Contains("broken")).Count);
        errors.Clear();
    }

    static Recorder remembered;

    [Fact]
    public void StaticFieldsDropDestroyedObjects()
    {
        remembered = new Node("A").Add<Recorder>();
        var kept = new Node("K") { persistent = true };
        Stage.SceneSource = _ => () => new Node("New");
        Stage.LoadScene("Other");
        // The scene changes in this step. It destroys the node that is not persistent and sets the
        // static field that refers to its behaviour to null.
        Stage.Step();
        // Restored before the checks, so that a failing one does not leave this builder to tests
        // that enter scenes by name.
        Stage.SceneSource = SceneFiles.GetBuilder;
        Assert.Null(remembered);
        Assert.True(kept.Exists());
        Assert.Equal("Other", Stage.SceneName);
    }

    [Fact]
    public void NewParentKeepsWorldPosition()
    {
        var deck = new Node("Deck") { LocalPosition = new(1, 2, 3), LocalEuler = new(0, 90, 0) };
        var person = new Node("Person") { LocalPosition = new(4, 0, 0) };
        person.SetParent(deck);
        Assert.True(Vector3.Distance(new(4, 0, 0), person.Position) < 1e-4f);
        deck.Rotate(Axis.Up, 90);
        // The offset from deck to person is (3, -2, -3). The quarter turn makes it (-3, -2, -3),
        // so the person ends up at (-2, 0, 0).
        Assert.True(Vector3.Distance(deck.Position + Rotations.FromAxisAngle(Axis.Up, 90).Rotate(new Vector3(3, -2, -3)), person.Position) < 1e-4f);
        Assert.True(Vector3.Distance(new(0, 90, 0), Rotations.FromEuler(0, 90, 0).ToEuler()) < 1e-3f);
        // Angles above 180 come back as they were, not as -160 or -50.
        Assert.True(Vector3.Distance(new(30, 200, 310), Rotations.FromEuler(30, 200, 310).ToEuler()) < 1e-2f);
        Assert.True(Vector3.Distance(Axis.Right, Rotations.FromEuler(0, 90, 0).Rotate(Axis.Forward)) < 1e-5f);
    }
}
