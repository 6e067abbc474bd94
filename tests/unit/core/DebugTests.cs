/*
 * Exercises the debug tools: key shortcuts, attributed actions, log channels, bookmarks, the debug
 * bar, the overlay and the free camera. The constructor installs a small scene source, enables the
 * console and begins a story, and Dispose puts the static settings back. Tests act through
 * simulated keys and button clicks, whose effect is read after the stage has been stepped. Much of
 * the state is static, so a test that changes more than Dispose restores has to undo it itself.
 */
using Clv;
using Ziruvodo;
using Tests.State;

namespace Tests.Core;

public class DebugTests : StoryStage
{
    /// <summary>
    /// The scene source reads this field at each lookup, so a test can still replace the list after
    /// construction, as DebugBarLoadsBookmarks does to drop Atlantis.
    /// </summary>
    List<string> scenes = ["GasStation", "Atlantis"];

    public DebugTests()
    {
        // A listed name gets a builder that does nothing and any other name gets null, so scenes
        // can be loaded by name without their real content.
        Stage.SceneSource = name => scenes.Contains(name) ? () => { } : null;
        GameSettings.main.console = true;
        Begin();
        Stage.Step();
    }

    /// <summary>
    /// Clock scale, debug flags and scene source are static and would leak into later tests if they
    /// were not reset here.
    /// </summary>
    public override void Dispose()
    {
        Stage.SceneSource = SceneFiles.GetBuilder;
        GameSettings.SetDefaultSettings();
        DebugManager.debugActivated = DebugBar.visible = DebugInfo.visible = ZiruvodoUtility.debug = false;
        Clock.Scale = 1;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Holds all keys together for one step and releases them for another, so one call is one new
    /// press of the combination. Without the second step, a repeated call would show no release in
    /// between.
    /// </summary>
    static void Press(params Key[] keys)
    {
        foreach (var key in keys) Devices.GetKey(key).Set(true);
        Stage.Step();
        foreach (var key in keys) Devices.GetKey(key).Set(false);
        Stage.Step();
    }

    [Fact]
    public void DebugKeysWorkOnlyInDebugMode()
    {
        GameSettings.main.console = false;
        Press(Key.F);
        Assert.Equal(1, Clock.Scale);
        GameSettings.main.console = true;
        Press(Key.F);
        Assert.Equal(7, Clock.Scale);
        // From 7, the first press returns to normal speed; the second starts at 1 and slows down
        // to 0.1.
        Press(Key.S);
        Assert.Equal(1, Clock.Scale);
        Press(Key.S);
        Assert.Equal(0.1f, Clock.Scale);
    }

    [Fact]
    public void KeyCombinationNeedsAllKeysAndOneNewPress()
    {
        int count = 0;
        DebugManager.AddKey([Key.LeftControl, Key.K], () => count++);
        // The same keys in another order count as a different combination and are accepted. The
        // exact repeat in the next statement throws.
        DebugManager.AddKey([Key.K, Key.LeftControl], () => { });
        Assert.Equal("Duplicate key code registration for: LeftControl, K", Assert.Throws<InvalidOperationException>(() => DebugManager.AddKey([Key.LeftControl, Key.K], () => { })).Message);
        Press(Key.K);
        Press(Key.LeftControl, Key.K);
        Assert.Equal(1, count);
    }

    /// <summary>
    /// Offers the two method shapes used here: a toggle that takes and returns a bool, and a plain
    /// action with an explicit name.
    /// </summary>
    class Switches
    {
        public readonly List<bool> ReceivedStates = [];

        /// <summary>
        /// Without an explicit name, the key is made from the method name: the Toggle prefix is
        /// dropped and the rest is split into words, which gives "Nav Mesh Agents".
        /// </summary>
        [DebugAction]
        bool ToggleNavMeshAgents(bool state)
        {
            ReceivedStates.Add(state);
            return !state;
        }

        [DebugAction("Now")]
        void ClearStates() => ReceivedStates.Clear();
    }

    [Fact]
    public void AttributedMethodsBecomeDebugActions()
    {
        var switches = new Switches();
        DebugManager.Register(switches);
        var agents = DebugManager.main.actions["Nav Mesh Agents"];
        // The first call receives true and returns false. That result is kept and passed to the
        // second call, hence true, false.
        agents.action();
        agents.action();
        Assert.Equal([true, false], switches.ReceivedStates);
        DebugManager.main.actions["Now"].action();
        Assert.Empty(switches.ReceivedStates);
    }

    [Fact]
    public void OnlyEnabledChannelsAreLogged()
    {
        var lines = new List<string>();
        // A named function converts to equal delegates, so the -= below really removes what +=
        // added. Two separate lambdas would not match.
        void RecordLine(LogKind kind, string text) => lines.Add($"{kind} {text}");
        Log.Written += RecordLine;
        GameSettings.main.logging = true;
        // With Save alone enabled, the State message is dropped, while the message on both
        // channels passes because one enabled channel is enough.
        GameSettings.main.loggingMask = (int)DebugMask.Save;
        DebugManager.Log("unheard", DebugMask.State);
        DebugManager.LogWarning(() => "heard", DebugMask.Save);
        DebugManager.Log("both", DebugMask.Save | DebugMask.State);
        GameSettings.main.loggingMask = 0;
        // The mask is 0, so the function must not even be called; if the text were built, the
        // exception would fail the test.
        DebugManager.Log(() => throw new InvalidOperationException("made for nobody"));
        Log.Written -= RecordLine;
        Assert.Equal(2, lines.Count);
        Assert.Matches(@"^Warning \[CLV//Save\] 00:00:\d\d:\d\d+ heard$", lines[0]);
        // A combination of channels is printed as its number instead of a name.
        Assert.Contains("[CLV//514]", lines[1]);
    }

    [Fact]
    public void LoadingBookmarkResetsSlot()
    {
        // The variable lamp-given appears twice and the last value wins, so it loads as true. A
        // name without a prefix belongs to the act of the bookmark, here one, and stays separate
        // from two:lamp-given.
        var bookmark = DebugBookmark.FromText("""
            <bookmark name="tests/Basement" act="one" scene="GasStation" order="1" runtime="False">
              <variable name="lamp-given" value="false"/><variable name="lamp-given" value="true"/><variable name="two:lamp-given" value="true"/>
              <includeScene name="Overworld"/>
            </bookmark>
            """);
        // The bookmark does not mention this variable, so it must read false after loading. That
        // shows that loading starts from a fresh slot and does not add to the current one.
        GameStateManager.SetGameVar("met-joseph", true);
        string path = GetPath("copy/Basement.bookmark.xml");
        bookmark.WriteXml(path);
        bookmark.LoadBookmark();
        Assert.Equal("true true false GasStation", string.Join(' ', new[] { "lamp-given", "two:lamp-given", "met-joseph", "current-scene-name" }.Select(GameStateManager.GetGameVar)));
        var copy = DebugBookmark.FromPath(path);
        Assert.Equal("one:lamp-given two:lamp-given", string.Join(' ', copy.variables.Keys));
        var start = new DebugBookmark("Start", "one", "GasStation", -1);
        var unknown = new DebugBookmark("Start", "one", "Atlantis");
        // The input is the exact reverse of the expected order. Order is a stable sort, so if any
        // two neighbours compared as equal they would keep their input order and the test would
        // fail.
        Assert.Equal([unknown, start, copy, bookmark], new[] { bookmark, copy, start, unknown }.Order());
    }

    [Fact]
    public void StoredBookmarksCanBeLoaded()
    {
        // Renaming an act or a scene without updating the stored bookmarks fails here.
        foreach (var text in Resources.GetTexts("Bookmarks"))
        {
            var bookmark = DebugBookmark.FromText(text.Text);
            Assert.NotNull(GameStateManager.manifest.GetAct(bookmark.act).GetScene(bookmark.scene));
            bookmark.LoadVariables();
        }
        DebugCommands.UnlockZiruvodo();
        Assert.True(GameStateManager.CheckCondition("one:met-reradoruvi"));
        ZiruvodoUtility.debug = false;
    }

    /// <summary>
    /// The path is relative to the debug bar. A click can change which buttons exist, so the stage
    /// is stepped before the next path is looked up.
    /// </summary>
    static void Click(string path)
    {
        Stage.Find("/_Canvas_Debug/Region/DebugBar/" + path).Get<Button>().Click();
        Stage.Step();
    }

    [Fact]
    public void DebugBarLoadsBookmarks()
    {
        scenes = ["GasStation"];
        Press(Key.F1);
        Click("Buttons/Logging");
        int mask = DebugManager.GetLoggingMask();
        Click("Logging/Save");
        // XOR flips the Save bit alone, so the check holds whether the channel was on or off
        // before the click.
        Assert.Equal(mask ^ (int)DebugMask.Save, DebugManager.GetLoggingMask());
        Click("Buttons/Bookmarks");
        Assert.Null(Stage.Find("/_Canvas_Debug/Region/DebugBar/Logging"));
        Click("Bookmarks/1");
        Click("Bookmarks/Overworld");
        Click("Bookmarks/Start");
        // Start under Overworld leaves the scene name empty. Back then returns to the level where
        // GasStation can be chosen, and Night loads that scene together with its variables.
        Assert.Equal("", Stage.SceneName);
        Click("Bookmarks/Back");
        Click("Bookmarks/GasStation");
        Click("Bookmarks/Night");
        Assert.Equal("GasStation", Stage.SceneName);
        Assert.True(SaveGame.slot_0.GetGameVar("one:reset-circuit-breaker").ToBoolean());
    }

    [Fact]
    public void DebugOverlayShowsLatestLogLines()
    {
        DebugLog.Clear();
        // 200 lines from parallel threads overfill the log, which keeps 50. While info is off, the
        // next info line is dropped but the warning is still stored, so the warning is the last
        // entry.
        Parallel.For(0, 200, i => Log.Info("line " + i));
        DebugLog.info = false;
        Log.Info("unwanted");
        Log.Warning("wanted\nat the door");
        DebugLog.info = true;
        Assert.Equal(50, DebugLog.messages.Length);
        Assert.Equal("wanted\n\tat the door", DebugLog.messages[^1]);
        Press(Key.Backslash);
        string[] shown = [.. Stage.Find("/_Canvas_Debug/Region/DebugInfo").GetAllInChildren<SdfText>().Select(line => line.text)];
        Assert.Contains("wanted\n\tat the door", shown);
        Assert.Contains("SCENE: ", shown);
        Press(Key.Backslash);
        Assert.All(Stage.Find("/_Canvas_Debug/Region/DebugInfo").GetAllInChildren<SdfText>(), line => Assert.Equal("", line.text));
    }

    [Fact]
    public void FreeCameraCopiesViewAndRestoresSceneCamera()
    {
        var camera = new Node("Camera") { tag = "MainCamera", LocalPosition = new(1, 2, 3), LocalEuler = new(10, 20, 0) }.Add<Camera>();
        Press(Key.F10);
        Devices.GetKey(Key.W).Set(true);
        Stage.Play(0.5f);
        Devices.GetKey(Key.W).Set(false);
        // Copies the view from the flown position. Leaving the mode puts the scene camera back, so
        // the later paste has to take the position from the clipboard.
        Press(Key.LeftControl, Key.C);
        var flownPosition = camera.node.Position;
        Assert.True(Vector3.Distance(flownPosition, new(1, 2, 3)) > 5);
        Press(Key.F10);
        Assert.Equal(new(1, 2, 3), camera.node.Position);

        Press(Key.F10);
        Press(Key.LeftControl, Key.V);
        Stage.Step();
        Assert.True(Vector3.Distance(flownPosition, camera.node.Position) < 0.01f);
        // Text that can't be parsed must be reported in the overlay message and must leave the
        // camera where it is.
        Devices.WriteClipboard("{ not a view");
        Press(Key.LeftControl, Key.V);
        Assert.Equal("could not parse pasted wrongle data", DebugInfo.message);
        Assert.True(Vector3.Distance(flownPosition, camera.node.Position) < 0.01f);
        Press(Key.F10);
        // The message is static and Dispose does not clear it.
        DebugInfo.message = "";
    }
}
