/*
 * Runs conversation scripts and checks their effects on log, nodes and threads. The first word of
 * a line names the thread, the second the task, and the threads advance side by side when the
 * stage is stepped. A script is queued through BeginConversation or directly on
 * BlockingManager.main, and TakeLog returns what has been logged since the last call. Commands
 * that need no waiting run within one frame, so most tests control the order by stepping and
 * checking in turn.
 */
using Clv;

namespace Tests.Sequences;

public class ScriptTests : ConversationStage
{
    class Door : Behaviour
    {
        /// <summary>
        /// Static, so the test can reach the callback without holding the component.
        /// </summary>
        public static MessageTask.Response Opened;
        /// <summary>
        /// Stores the response without calling it, which keeps the script thread waiting until the
        /// test answers.
        /// </summary>
        public void Open(MessageTask.Response response) => Opened = response;
        public void Paint(string colour) => DebugManager.Log("painted " + colour);
        public void Knock() => DebugManager.Log("knock");
    }

    [Fact]
    public void InstantCommandsRunInOneFrame()
    {
        // The semicolon in the comment must not start a command, as it does in the next line. Even
        // a wait of 0 lasts until the following frame, and quotes keep "d e" one argument.
        BeginConversation("""
            # A comment; and what follows it
            Main Log a ; Main Log b
            Side Log c
            Main Wait 0
            Main Log "d e"
            """);
        Stage.Step();
        Assert.Equal("a; b; c", TakeLog());
        Stage.Step();
        Assert.Equal("d e", TakeLog());
        // Threads that have run out of commands are removed.
        Assert.Empty(BlockingManager.main.threads);
    }

    [Fact]
    public void SkippedForkStillStartsThread()
    {
        // The condition nil is false, so the fork is skipped, yet Side must start at that point
        // and not before. Otherwise Sync would wait for a thread that never runs.
        BeginConversation("""
            Main Wait 0.1
            Main Fork Side ? nil
            Side Log side
            Main Log main
            Main Sync Side
            Main Log both
            """);
        Stage.Step();
        Assert.Equal("", TakeLog());
        Stage.Play(0.2f);
        // Forking does not give way to Side, so "main" comes first, and Sync holds back "both"
        // until Side is done.
        Assert.Equal("main; side; both", TakeLog());
    }

    [Fact]
    public void ThreadsWaitForVariablesEventsAndResponses()
    {
        // The plus sign asks for both variables, so setting lamp-given alone does not release
        // Main.
        BeginConversation("""
            Main Wait lamp-given+met-joseph
            Main Log story
            Side Listen bell
            Side Log bell
            Door Message Door Open Wait
            Door Message Door Paint red
            Door Message Door Knock
            """, () => new Node("Door").Add<Door>());
        // Lets the threads reach their waiting commands before the event is raised and the
        // response called.
        Stage.Step();
        GameStateManager.SetGameVar("lamp-given", true);
        EventManager.TriggerEvent("bell");
        Stage.Step();
        Assert.Equal("bell", TakeLog());
        GameStateManager.SetGameVar("met-joseph", true);
        Door.Opened();
        Stage.Step();
        // The answer to Open releases the Door thread, and its two remaining messages follow in
        // the same frame.
        Assert.Equal("story; painted red; knock", TakeLog());
    }

    [Fact]
    public void MacrosFunctionsAndReferencesAreExpanded()
    {
        BeginConversation();
        GameStateManager.SetGameVar("dog-name", "Sunday");
        new Node("Big House");
        // A parameter is replaced inside quotes too, and the undefined [CAT] stays as written. The
        // inlined call runs in its place, while the output of the ordinary call, though written
        // earlier, comes after Main's other lines.
        BlockingManager.main.QueueScript("""
            @set DOG $dog-name
            @ref house "Big House"
            @func greet who what
            Main Log "what who"
            @end
            @greet [DOG] hello
            @inline greet "old friend" goodbye
            Main Disable house*
            Main Log [DOG] [CAT]
            """);
        Stage.Step();
        Assert.Equal("goodbye old friend; Sunday; [CAT]; hello Sunday", TakeLog());
        Assert.False(Stage.Find("Big House", true).IsActive);
        // The node was disabled by the script above, and Enable must still find it by name.
        BlockingManager.main.QueueScript("Main Enable \"Big House\"");
        Stage.Step();
        Assert.NotNull(Stage.Find("Big House"));
    }

    [Fact]
    public void OnlyMenuThreadRunsWhilePaused()
    {
        BeginConversation("Menu Wait 0.1;Menu Log menu;Main Wait 0.1;Main Log main");
        Stage.Step();
        Clv.UI.Layer.Enable(Clv.UI.Layer.MainMenu);
        // Half a second is longer than both waits, but the open main menu holds Main back until it
        // is closed.
        Stage.Play(0.5f);
        Assert.Equal("menu", TakeLog());
        Clv.UI.Layer.Disable(Clv.UI.Layer.MainMenu);
        Stage.Play(0.5f);
        Assert.Equal("main", TakeLog());
    }

    [Fact]
    public void InterruptedThreadRunsNoMoreCommands()
    {
        // Side first stops Main and then, with no name given, itself, so neither of the two logs
        // is reached.
        BeginConversation("Main Wait 9;Main Log late;Side Interrupt Main;Side Interrupt;Side Log never");
        Stage.Play(0.1f);
        Assert.Equal("", TakeLog());
        Assert.Empty(BlockingManager.main.threads);
    }

    [Fact]
    public void InvalidConditionBlocksOnlyItsThread()
    {
        // Mixing the two signs makes the condition invalid. The error is logged, Main stays in the
        // list of threads without going on, and Side finishes normally.
        BeginConversation("Main Sync Side ? lamp-given|met-joseph+nil;Main Log late;Side Log on");
        Stage.Play(0.1f);
        Assert.Contains("You cannot mix '+' and '|'", logged[0]);
        Assert.Equal(["on"], logged[1..]);
        Assert.Equal(["Main"], BlockingManager.main.threads.Keys);
    }

    /// <summary>
    /// Each message ends with the faulty line, without its condition: "? !nil" is true, lets the
    /// command run and is not repeated in the report.
    /// </summary>
    [Theory]
    [InlineData("Main", "thread (arg1) and task (arg2) must be specified: Main")]
    [InlineData("Main walk A", "could not find task class: Main walk A")]
    [InlineData("Main Exec nobody", "function undefined: Main Exec nobody")]
    [InlineData("Main Wait", "timeout or condition must be specified: Main Wait")]
    [InlineData("Main Enable Lamp", "could not find game object: Main Enable Lamp")]
    [InlineData("Main Message Lamp", "game object and message name required: Main Message Lamp")]
    [InlineData("Main Audio Whistle x", "unbound method AudioEventManager: Main Audio Whistle x")]
    [InlineData("Main Dialog Nothing ? !nil", "conversation not attached to DialogManager: Main Dialog Nothing")]
    [InlineData("Main SceneChange", "destination not specified: Main SceneChange")]
    public void InvalidLineIsReported(string line, string problem)
    {
        // The second line shows that the error does not stop the rest of the script.
        BeginConversation(line + "\nSide Log on");
        Stage.Step();
        Assert.Contains(problem, logged);
        Assert.Contains("on", logged);
    }

    [Fact]
    public void NodesMoveBetweenCoordinateSystems()
    {
        // Cart takes a place relative to Rail, which stands at x 5 turned by 90 degrees: 2 along
        // the rail's Z becomes 5 + 2 = 7 in X, and the angles add up to 180. $Relative moves Lamp
        // from where it is, and making $World its parent keeps that place.
        BeginConversation("""
            Main Transform Cart Rail &0,1,2,90
            Main Transform Lamp $Relative &1,0,0
            Main Parent Lamp $World
            """, () =>
        {
            new Node("Rail") { LocalPosition = new Vector3(5, 0, 0), LocalEuler = new Vector3(0, 90, 0) };
            new Node("Cart") { LocalPosition = new Vector3(0, 9, 0) };
            new Node("Lamp") { LocalPosition = new Vector3(0, 0, 1) };
        });
        Stage.Step();
        var moved = Stage.Find("Cart");
        Assert.True(Vector3.Distance(new Vector3(7, 1, 0), moved.Position) < 0.001f, $"{moved.Position}");
        Assert.Equal(180, moved.Euler.Y, 0.01f);
        Assert.Equal(new Vector3(1, 0, 1), Stage.Find("Lamp").Position);
    }
}
