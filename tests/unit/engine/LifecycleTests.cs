namespace Tests.Engine;

public class LifecycleTests : TestStage
{
    static readonly List<string> told = [];

    [Order(-5)]
    class Early : Recorder { }

    class Recorder : Behaviour
    {
        protected override void Create() => told.Add(name + " create");
        protected override void OnEnabled() => told.Add(name + " enabled");
        protected override void Start() => told.Add(name + " start");
        protected override void Update() => told.Add(name + " update");
        protected override void OnDisabled() => told.Add(name + " disabled");
        protected override void OnDestroyed() => told.Add(name + " destroyed");
        protected void Hear() => told.Add(name + " hears");
        public void Hear(string word) => told.Add($"{name} hears {word}");
        public void Only(string word) => told.Add(word);
    }

    public LifecycleTests() => told.Clear();

    static string Told()
    {
        string all = string.Join(", ", told);
        told.Clear();
        return all;
    }

    [Fact]
    public void AWholeSceneIsCreatedBeforeAnyOfItIsEnabled()
    {
        Stage.Build(() =>
        {
            new Node("A").Add<Recorder>();
            new Node("B").Add<Early>();
            new Node("C") { Active = false }.Add<Recorder>();
            new Node("D").Add<Recorder>().enabled = false;
        });
        Assert.Equal("B create, A create, D create, B enabled, A enabled", Told());
        Stage.Step();
        Assert.Equal("B start, A start, B update, A update", Told());
        Stage.Find("C", true).Active = true;
        Assert.Equal("C create, C enabled", Told());
        Stage.Find("A").Destroy();
        Assert.True(Stage.Find("A").Exists());
        Stage.Step();
        Assert.Equal("C start, B update, A update, C update, A disabled, A destroyed", Told());
        Assert.Null(Stage.Find("A"));
    }

    [Fact]
    public void MessagesFindTheOperationThatTakesWhatIsSent()
    {
        var node = new Node("A");
        node.Add<Recorder>().enabled = false;
        told.Clear();
        Assert.True(node.Send("Hear", "this"));
        Assert.True(node.Send("Hear", 5));
        Assert.True(node.Send("Hear"));
        Assert.False(node.Send("Only"));
        Assert.False(node.Send("Nothing"));
        node.Active = false;
        Assert.False(node.Send("Hear"));
        Assert.Equal("A hears this, A hears, A hears", Told());
    }

    class Worker : Behaviour
    {
        public IEnumerator<Wait> Outer()
        {
            told.Add("outer");
            yield return StartCoroutine(Inner());
            told.Add("outer goes on");
            yield return Wait.Seconds(0.1f);
            told.Add("late");
        }

        IEnumerator<Wait> Inner()
        {
            yield return null;
            yield return null;
            told.Add("inner ends");
        }

        public IEnumerator<Wait> Failing()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }

        public IEnumerator<Wait> Watching(bool share)
        {
            var work = StartCoroutine(Failing());
            yield return share ? work : work.Settled;
            told.Add("saw " + work.Failure.Message);
        }
    }

    [Fact]
    public void ARoutineGoesOnInTheFrameInWhichTheOtherEnds()
    {
        var worker = new Node("A").Add<Worker>();
        worker.StartCoroutine(worker.Outer());
        Assert.Equal("outer", Told());
        Stage.Step();
        Assert.Equal("", Told());
        Stage.Step();
        Assert.Equal("inner ends, outer goes on", Told());
        Stage.Play(0.05f);
        worker.node.Active = false;
        worker.node.Active = true;
        Stage.Play(0.2f);
        Assert.Equal("", Told());
    }

    [Fact]
    public void AFailureReachesWhoeverWaits()
    {
        var worker = new Node("A").Add<Worker>();
        worker.StartCoroutine(worker.Watching(false));
        var sharing = worker.StartCoroutine(worker.Watching(true));
        Stage.Play(0.1f);
        Assert.Equal("saw broken", Told());
        Assert.Equal("broken", sharing.Failure.Message);
        // Once for the failure that is not shared, and once for the two coroutines that share the other one.
        Assert.Equal(2, errors.FindAll(error => error.Contains("broken")).Count);
        errors.Clear();
    }

    static Recorder remembered;

    [Fact]
    public void AStaticForgetsWhatASceneTookWithIt()
    {
        remembered = new Node("A").Add<Recorder>();
        var kept = new Node("K") { persistent = true };
        Stage.SceneSource = _ => () => new Node("New");
        Stage.LoadScene("Other");
        Stage.Step();
        Stage.SceneSource = SceneFiles.Builder;
        Assert.Null(remembered);
        Assert.True(kept.Exists());
        Assert.Equal("Other", Stage.SceneName);
    }

    [Fact]
    public void PlacesSurviveANewParent()
    {
        var deck = new Node("Deck") { LocalPosition = new(1, 2, 3), LocalEuler = new(0, 90, 0) };
        var person = new Node("Person") { LocalPosition = new(4, 0, 0) };
        person.SetParent(deck);
        Assert.True(Vector3.Distance(new(4, 0, 0), person.Position) < 1e-4f);
        deck.Rotate(Axis.Up, 90);
        Assert.True(Vector3.Distance(deck.Position + Rotations.FromAxisAngle(Axis.Up, 90).Rotate(new Vector3(3, -2, -3)), person.Position) < 1e-4f);
        Assert.True(Vector3.Distance(new(0, 90, 0), Rotations.FromEuler(0, 90, 0).ToEuler()) < 1e-3f);
        Assert.True(Vector3.Distance(new(30, 200, 310), Rotations.FromEuler(30, 200, 310).ToEuler()) < 1e-2f);
        Assert.True(Vector3.Distance(Axis.Right, Rotations.FromEuler(0, 90, 0).Rotate(Axis.Forward)) < 1e-5f);
    }
}
