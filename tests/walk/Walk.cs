using System.Globalization;
using System.Text.RegularExpressions;
using Clv;
using Engine.Desktop;

namespace Walks;

/// <summary>
/// A walkthrough: a text file that plays the game as a player would, line by line.
/// <code>
/// scene GasStation            start this scene
/// begin                       start the game for the first time, and a new save, up to the act selection
/// return                      quit the game, start it again and resume the save that was used last
/// restart                     the same, but only up to the first scene
/// bookmark Gas station/Night  start at a moment of the story
/// set one:lamp-given true     set a variable, once a scene has started
/// window 720 1280             resize the window
/// pixels large                use large pixels, in the Classic style and a window with 1080 lines or more; "pixels fine" switches back
/// language arabic             change the language, from the next scene on
/// style Classic               use this style of the interface; the default is Modern, or the value of --style
/// days 7                      pretend that the game has been running for so long
/// developers                  enable the keys for developers
/// keys                        use the keyboard like a gamepad, from the next scene on
/// wait 2                      wait for 2 seconds
/// wait for "Talk"             wait until a claim is true, for 30 seconds at most
/// wait 120 for "Enter"        the same, for 120 seconds at most
/// tap 0.5 0.3                 tap a position, as fractions of the screen from its lower left corner
/// tap Joseph                  tap a node
/// tap "Talk"                  tap a text on the screen
/// tap "Up" until "Enter"      tap it whenever it is there, until a claim is true
/// tap "Up" twice              double-click it
/// drag Handle to 0.7 0.5      drag from one of these to another
/// hold 0.97 0.42 5.5          press there for 5.5 seconds
/// press Escape                press a key; "press D 1.5" holds it for 1.5 seconds
/// type Captions.json|1        enter text into the field that was tapped
/// pad South                   press a gamepad button; "pad South until scene Bar" repeats it until a claim is true
/// stick -1 0 1.5              move the left stick: right, up, and the time in seconds
/// look 1 0 1.5                move the right stick
/// answer "Good night."        read a conversation until it offers this option, and choose it
/// next                        read the next part of a conversation
/// read                        read the next conversation, or the rest of this one, until the player can act again
/// listen                      the same, but only until the conversation ends: for players who cannot walk, for example in a boat
/// listen until "A landing"    keep reading until a claim is true, even if no conversation is running for a while
/// actions 2                   perform each action in the scene twice, choosing the options that were chosen least often
/// expect lamp-given           check a claim: a condition of the story,
/// expect "It gets dark."      a text on the screen,
/// expect no "Talk"            the opposite of a claim,
/// expect scene Overworld      the current scene,
/// expect Ravida near Bench    two nodes within 2 metres of each other,
/// expect New line is there    or a node that exists and is active
/// picture arrival             take a screenshot, if the caller wants any
/// </code>
/// If a line fails, the message describes the screen and the position of the player character, and if the caller wants screenshots, one shows it.
/// </summary>
public sealed partial class Walk
{
    const float DefaultTimeout = 30;
    const float Frame = 1f / 60;
    const float NearDistance = 2;
    const float PressDuration = 0.06f;
    const float PauseBeforeTouch = 0.3f;
    const float PauseInDoubleClick = 0.1f;
    const long TouchId = 1;

    readonly string path;
    readonly List<string> errors = [];
    /// <summary>Whether an option has been chosen, so that the conversation may already be over.</summary>
    bool hasAnswered;

    /// <summary>Called for each screenshot with its name, to draw the running scene.</summary>
    public Action<string> TakeScreenshot { get; init; }

    /// <summary>For walkthroughs that do not select a style.</summary>
    public Epoch Style { get; init; } = Epoch.Modern;

    /// <summary>Null for English. The English texts of a walkthrough are found in any language.</summary>
    public string Language { get; init; }

    /// <summary>Above 0, taps, holds and drags are made with a finger, and each tap takes this many seconds. 0 plays with the mouse.</summary>
    public float Touch { get; init; }

    public Walk(string path) => this.path = path;

    /// <summary>Plays the whole file. Throws a <see cref="WalkFailure"/> with the line at which the game did not do what was expected.</summary>
    public void Play()
    {
        Log.Written += CollectErrors;
        // Starts without any saves.
        string originalSaveFolder = Environment.GetEnvironmentVariable("CLVDATA"), saves = Directory.CreateTempSubdirectory("clv-walk").FullName;
        Environment.SetEnvironmentVariable("CLVDATA", saves);
        SetStyle(Style);
        SharedRandom.Seed(1);
        CLVRandom.seed = 1;
        Devices.Display.Resize(1280, 720);
        Quit();
        try
        {
            int lineNumber = 0;
            foreach (string line in File.ReadLines(path))
            {
                lineNumber++;
                string step = line.Split('#')[0].Trim();
                if (step != "") RunStep(step, lineNumber);
            }
        }
        finally
        {
            Log.Written -= CollectErrors;
            Quit();
            Devices.ReleaseAll();
            Devices.Gamepad = null;
            Environment.SetEnvironmentVariable("CLVDATA", originalSaveFolder);
            Directory.Delete(saves, true);
        }
    }

    static void SetStyle(Epoch style)
    {
        GameSettings.DefaultEpoch = style;
    }

    /// <summary>Resets the state that a game loses when it is closed.</summary>
    static void Quit()
    {
        Stage.Reset();
        Clv.Cursor.Sync();
        Clv.Cursor.idle = 0;
        if (Gamepad.enabled) Gamepad.Disable();
        Clv.Cursor.Disable();
        Touches.Disable();
        InputManager.device = InputManager.Device.Unknown;
        GameSettings.SetDefaultSettings();
        GraphicsManager.PostResolutionChange();
        DebugManager.debugActivated = DebugBar.visible = DebugInfo.visible = false;
        GameSettings.settingsLoaded = SaveGame.savesLoadedFromDisk = false;
        DuvavurozeVavu.singleSceneBuild = true;
        GlobalPersistentState.sceneNameToLoad = null;
        Ziruvodo.Data.ZiruvodoData.main = null;
    }

    void CollectErrors(LogKind kind, string text)
    {
        // An error may recur in every frame.
        if ((kind == LogKind.Error || kind == LogKind.Warning && text.StartsWith("No font on this system")) && !errors.Contains(text)) errors.Add(text);
    }

    void RunStep(string step, int lineNumber)
    {
        try
        {
            int spaceIndex = step.IndexOf(' ');
            var (command, arguments) = spaceIndex < 0 ? (step, "") : (step[..spaceIndex], step[(spaceIndex + 1)..].Trim());
            Execute(command, arguments);
        }
        catch (Exception failure)
        {
            throw CreateFailure($"{path}:{lineNumber}: {step}\n  {failure.Message}\n  {DescribeScreen()}", failure);
        }
        if (errors.Count > 0) throw CreateFailure($"{path}:{lineNumber}: {step}\n  {string.Join("\n  ", errors)}\n  {DescribeScreen()}");
    }

    WalkFailure CreateFailure(string message, Exception cause = null)
    {
        TakeScreenshot?.Invoke(Path.GetFileNameWithoutExtension(path) + "-failed");
        return new WalkFailure(message, cause);
    }

    void Execute(string command, string arguments)
    {
        if (command is "tap" or "drag" or "hold" or "press" or "pad" or "scene" or "restart" or "bookmark") hasAnswered = false;
        if (command is "tap" or "pad" or "expect") WaitUntilTyped();
        switch (command)
        {
            case "scene": Enter(arguments); break;
            case "restart":
                Quit();
                Enter(Game.FirstScene);
                break;
            case "begin":
                Execute("restart", "");
                Execute("wait", "for scene LanguageSelect");
                Execute("wait", "1");
                Execute("tap", IsModern ? "confirm" : "Play");
                if (Language != null)
                {
                    // The language page has stored its own selection, which this replaces.
                    Execute("wait", "for scene SaveSlotSelection");
                    GameSettings.main.language = Language;
                    GameSettings.ApplyLanguageSettings();
                    GameSettings.WriteSettingsToFile();
                }
                OpenSave("New game");
                Execute("wait", "for scene Revidod");
                break;
            case "return":
                Execute("restart", "");
                OpenSave("Continue");
                break;
            case "bookmark": OpenBookmark(arguments); break;
            case "set" when !GameStateManager.main.Exists(): throw new InvalidOperationException("Variables can only be set once a scene or a bookmark has started.");
            case "set": GameStateManager.SetGameVar(arguments.Split(' ')[0], arguments[(arguments.IndexOf(' ') + 1)..]); break;
            case "window":
                Devices.Display.Resize((int)ParseNumber(arguments.Split(' ')[0]), (int)ParseNumber(arguments.Split(' ')[1]));
                // Before the first scene, no component notices the new size.
                if (!GraphicsManager.main.Exists()) GraphicsManager.PostResolutionChange();
                break;
            case "style":
                SetStyle(EpochUtility.FromString(arguments));
                GameSettings.SetDefaultSettings();
                // Applies after a restart, too.
                GameSettings.WriteSettingsToFile();
                break;
            case "pixels":
                GameSettings.main.downsample = arguments == "large";
                GraphicsManager.PostResolutionChange();
                break;
            case "days": Clock.SkipAhead(ParseNumber(arguments) * 86400); break;
            case "language": GameSettings.main.language = arguments; break;
            case "developers": GameSettings.main.console = true; break;
            case "keys": GameSettings.main.keyboardAsGamepad = true; break;
            case "wait" when arguments.StartsWith("for "): WaitUntil(() => IsTrue(arguments[4..].Trim()), "The claim has not become true"); break;
            case "wait" when arguments.Split(" for ", 2) is [var seconds, var claim]: WaitUntil(() => IsTrue(claim.Trim()), "The claim has not become true", ParseNumber(seconds)); break;
            case "wait": Stage.Play(ParseNumber(arguments)); break;
            case "tap" when arguments.Split(" until ", 2) is [var target, var claim]:
                for (float waited = 0; !IsTrue(claim); waited += 1)
                {
                    if (waited > 200) throw new TimeoutException("The claim has not become true.");
                    if (IsTrue(target)) Tap(target);
                    Stage.Play(1);
                }
                break;
            case "tap" when arguments.EndsWith(" twice"):
                Vector2 tappedPosition = default;
                Tap(() => tappedPosition = FindPosition(arguments[..^6]));
                Stage.Play(PauseInDoubleClick);
                Tap(() => tappedPosition);
                break;
            case "tap":
                // Classic questions ignore presses until there was time to read them.
                WaitUntil(() => !Stage.FindAll<Clv.UI.Classic.MenuWindow>().Exists(menu => menu.visible && !menu.PressGuard.AcceptsPresses), "The question cannot be answered");
                Tap(arguments);
                break;
            case "drag": Drag(arguments); break;
            case "hold": PressAt(arguments[..arguments.LastIndexOf(' ')], ParseNumber(arguments[arguments.LastIndexOf(' ')..])); break;
            case "press": PressKey(arguments.Split(' ')); break;
            case "type":
                Devices.TypedText = arguments;
                Stage.Step(Frame);
                break;
            case "pad" when arguments.Split(" until ", 2) is [var button, var claim]:
                for (int presses = 0; !IsTrue(claim); presses++)
                {
                    if (presses > 100) throw new TimeoutException("The claim has not become true.");
                    Execute("pad", button);
                    Stage.Play(1.2f);
                    WaitUntilTyped();
                }
                break;
            case "pad": Hold(Pad[Enum.Parse<GamepadButton>(arguments)], PressDuration); break;
            case "stick": MoveStick([.. arguments.Split(' ').Select(ParseNumber)], (pad, direction) => pad.LeftStick = direction); break;
            case "look": MoveStick([.. arguments.Split(' ').Select(ParseNumber)], (pad, direction) => pad.RightStick = direction); break;
            case "answer":
                if (!IsQuoted(arguments, out string words)) throw new FormatException("\"answer\" needs a text in quotation marks");
                // An option that has just been offered may already be disappearing.
                do
                {
                    ReadUntil(() => ScreenContent.FindOption(words) != null);
                    Stage.Play(0.5f);
                }
                while (ScreenContent.FindOption(words) == null);
                WaitUntilTyped();
                Tap(() => ScreenContent.FindOption(words));
                hasAnswered = true;
                break;
            case "next":
                WaitUntilTyped();
                ReadNext();
                break;
            case "read": ReadUntilFree(); break;
            case "listen" when arguments.StartsWith("until "):
                for (float waited = 0; !IsTrue(arguments[6..].Trim()); waited += 1)
                {
                    if (waited > 300) throw new TimeoutException("The claim has not become true.");
                    if (IsTalking) ReadNext();
                    Stage.Play(1);
                }
                break;
            case "listen": ReadConversation(); break;
            case "actions": PerformAllActions((int)ParseNumber(arguments)); break;
            case "expect" when IsTrue(arguments): break;
            case "expect": throw new InvalidOperationException("The claim is false.");
            case "picture" when TakeScreenshot != null: TakeScreenshot(arguments); break;
            case "picture": Stage.Play(Screenshots.Duration); break;
            default: throw new FormatException($"There is no command \"{command}\"");
        }
    }

    void Enter(string scene)
    {
        if (Language != null && scene != Game.FirstScene) GameSettings.main.language = Language;
        if (!Stage.Enter(scene)) throw new FileNotFoundException("There is no such scene");
        // Players look at a scene before they act.
        Stage.Play(0.5f);
    }

    /// <summary>Presses the button with this text for the save slot that was used last. In the Classic style, the slot has to be chosen first.</summary>
    void OpenSave(string buttonText)
    {
        Execute("wait", "for scene SaveSlotSelection");
        Execute("wait", "1");
        if (!IsModern)
        {
            Execute("tap", $"Slot{SaveSlotSelection.LastSlot}");
            Execute("wait", $"for \"{buttonText}\"");
        }
        Execute("tap", $"\"{buttonText}\"");
    }

    void OpenBookmark(string name)
    {
        var bookmark = Resources.GetTexts("Bookmarks").Select(t => DebugBookmark.FromText(t.Text)).First(b => b.name == name);
        Enter(bookmark.scene);
        bookmark.LoadBookmark();
        Stage.Step();
    }

    // ---- input

    /// <summary>Taps or clicks the target. The mouse follows a target that moves.</summary>
    void Tap(string target) => Tap(() => FindPosition(target));

    void Tap(Func<Vector2?> target)
    {
        if (Touch > 0)
        {
            // Players see the result of one touch before the next.
            Stage.Play(PauseBeforeTouch);
            TouchAt(target() ?? throw new InvalidOperationException("The target has disappeared"), Touch);
            return;
        }
        var mouse = Devices.Mouse;
        // The game may have moved the pointer.
        if (Devices.Cursor.Warp is { } warpedPosition) mouse.Position = warpedPosition;
        Devices.Cursor.Warp = null;
        for (int step = 0; step < 10; step++)
        {
            // A target that reacts to the press may be gone before the button is released.
            var targetPosition = step > 8 ? null : target();
            if (targetPosition == null && step <= 5) throw new InvalidOperationException("The target has disappeared");
            var next = targetPosition is { } position ? Vector2.Lerp(mouse.Position, position, Math.Min((step + 1) / 4f, 1)) : mouse.Position;
            mouse.Delta = next - mouse.Position;
            mouse.Position = next;
            if (step == 5) mouse.Left.Set(true);
            if (step == 8) mouse.Left.Set(false);
            Stage.Step(Frame);
        }
    }

    static void TouchAt(Vector2 position, float seconds)
    {
        Devices.TouchDown(TouchId, position);
        Stage.Play(seconds);
        Devices.TouchUp(TouchId);
        Stage.Step(Frame);
    }

    void Drag(string targets)
    {
        if (FromTo().Match(targets) is not { Success: true } match) throw new FormatException("Expected: drag TARGET to TARGET");
        var (mouse, from, to) = (Devices.Mouse, FindPosition(match.Groups[1].Value), FindPosition(match.Groups[2].Value));
        if (Touch > 0) Devices.TouchDown(TouchId, from);
        else
        {
            Move(from);
            mouse.Left.Set(true);
        }
        const int Steps = 30;
        for (int step = 0; step <= Steps; step++) Move(Vector2.Lerp(from, to, (float)step / Steps));
        if (Touch > 0) Devices.TouchUp(TouchId);
        else mouse.Left.Set(false);
        Move(to);
    }

    void PressAt(string target, float seconds)
    {
        if (Touch > 0)
        {
            TouchAt(FindPosition(target), seconds);
            return;
        }
        var (from, to) = (Devices.Mouse.Position, FindPosition(target));
        for (int step = 1; step <= 5; step++) Move(Vector2.Lerp(from, to, Math.Min(step / 4f, 1)));
        Hold(Devices.Mouse.Left, seconds);
    }

    void Move(Vector2 next)
    {
        var mouse = Devices.Mouse;
        if (Touch > 0) Devices.TouchMove(TouchId, next);
        else (mouse.Delta, mouse.Position) = (next - mouse.Position, next);
        Stage.Step(Frame);
    }

    static void PressKey(string[] words)
    {
        if (!Enum.TryParse(words[0], true, out Key key)) throw new FormatException($"There is no key \"{words[0]}\"");
        Hold(Devices.GetKey(key), words.Length > 1 ? ParseNumber(words[1]) : PressDuration);
    }

    static void Hold(ButtonState button, float seconds)
    {
        button.Set(true);
        Stage.Play(seconds);
        button.Set(false);
        Stage.Step(Frame);
    }

    static GamepadState Pad => Devices.Gamepad ??= new GamepadState();

    static void MoveStick(float[] numbers, Action<GamepadState, Vector2> setStick)
    {
        setStick(Pad, new Vector2(numbers[0], numbers[1]));
        Stage.Play(numbers[2]);
        setStick(Pad, default);
        Stage.Step(Frame);
    }

    void ReadConversation()
    {
        if (!hasAnswered) WaitUntil(() => IsTalking, "No conversation has started");
        hasAnswered = false;
        ReadUntil(() => !IsTalking);
    }

    void ReadUntilFree()
    {
        string scene = Stage.SceneName;
        ReadConversation();
        // Afterwards, the game may lock the player again or change the scene.
        WaitUntil(() => IsFree || HasActions || Stage.SceneName != scene, "The player has not been free");
        // The next command has to find the last line gone.
        Stage.Play(0.5f);
    }

    /// <summary>Waits until Classic text has been typed, because options cannot be chosen before. The next line or the options follow a moment later.</summary>
    static void WaitUntilTyped()
    {
        const float PauseAfterTyping = 0.2f;
        if (!IsTyping) return;
        for (float waited = 0, quiet = 0; waited < DefaultTimeout && quiet < PauseAfterTyping; waited += Frame)
        {
            Stage.Step(Frame);
            quiet = IsTyping ? 0 : quiet + Frame;
        }
    }

    void ReadUntil(Func<bool> isDone)
    {
        for (float read = 0; !isDone(); read += 0.6f)
        {
            if (read > 2 * DefaultTimeout) throw new TimeoutException("The conversation takes too long.");
            // Without a conversation, the player character may still be on the way to one.
            if (IsTalking) ReadNext();
            Stage.Play(0.4f);
        }
    }

    /// <summary>Presses beside the window, where no option can be chosen by mistake, or the button that ends a Classic conversation.</summary>
    void ReadNext()
    {
        var last = Stage.FindAll<TextArea>().FindAll(area => area.visible).ConvertAll(area => area.linkup.GetValueOrDefault("*end")).Find(link => link != null);
        if (last == null) Tap("0.5 0.005");
        else Tap(() => last.GetViewportRect().Centre * new Vector2(Devices.Display.Width, Devices.Display.Height));
    }

    static Vector2 FindPosition(string target)
    {
        var fractions = TwoNumbers().Match(target);
        if (fractions.Success) return new Vector2(ParseNumber(fractions.Groups[1].Value), ParseNumber(fractions.Groups[2].Value)) * new Vector2(Devices.Display.Width, Devices.Display.Height);
        var position = IsQuoted(target, out string words) ? ScreenContent.FindText(words) : ScreenContent.FindNode(target);
        return position ?? throw new InvalidOperationException("It is not on the screen.");
    }

    // ---- state of the game

    static bool IsModern => GameSettings.main.epoch == Epoch.Modern;

    static bool IsTyping => Stage.FindAll<TextArea>().Exists(a => a.busy && a.visible && a.opacity > 0);

    static bool IsTalking => DialogManager.main.OrNull()?.dialogRunning == true;

    static bool IsFree => Actor.current == null && Marker.main.OrNull()?.locked != true && InputManager.main.OrNull()?.locked != true && !GameStateManager.paused;

    /// <summary>A player who cannot walk may still be offered actions, as long as input is not locked.</summary>
    static bool HasActions => InputManager.main.OrNull()?.locked != true && Stage.FindAll<Actor>().Exists(a => a.tab?.GetVisibleState() == true);

    static void WaitUntil(Func<bool> isDone, string error, float timeout = DefaultTimeout)
    {
        for (float waited = 0; !isDone(); waited += Frame)
        {
            if (waited > timeout) throw new TimeoutException($"{error} in {timeout} seconds.");
            Stage.Step(Frame);
        }
    }

    static bool IsTrue(string claim)
    {
        if (claim.StartsWith("no ")) return !IsTrue(claim[3..].Trim());
        if (claim.StartsWith("scene ")) return Stage.SceneName == claim[6..].Trim();
        if (claim.Split(" near ") is [var firstNode, var secondNode]) return Vector3.Distance(ScreenContent.Find(firstNode).Position, ScreenContent.Find(secondNode).Position) < NearDistance;
        if (claim.EndsWith(" is there")) return Stage.FindAnywhere(claim[..^9].Trim()) != null;
        return IsQuoted(claim, out string words) ? ScreenContent.FindText(words) != null : GameStateManager.CheckCondition(claim);
    }

    static string DescribeScreen() => $"The scene is {Stage.SceneName}; {DescribePlayer()}the screen shows: {string.Join(" | ", ScreenContent.GetTexts().DefaultIfEmpty("nothing"))}";

    static string DescribePlayer()
    {
        if (Marker.main.OrNull()?.follower.OrNull() is not { } player) return "";
        var position = player.node.Position;
        string holder = IsFree ? "" : Actor.current.Exists() ? $", locked by {Actor.current.node.name}" : ", locked";
        return FormattableString.Invariant($"{player.node.name} stands at {position.X:0.0} {position.Y:0.0} {position.Z:0.0}{holder}; ");
    }

    static bool IsQuoted(string text, out string words)
    {
        words = text.Trim('"');
        return text.Length > 1 && text[0] == '"' && text[^1] == '"';
    }

    static float ParseNumber(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^([\d.]+)\s+([\d.]+)$")]
    private static partial Regex TwoNumbers();

    [GeneratedRegex("""^(".+?"|.+?)\s+to\s+(.+)$""")]
    private static partial Regex FromTo();
}

public sealed class WalkFailure(string message, Exception cause = null) : Exception(message, cause);
