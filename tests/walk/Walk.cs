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
/// return                      quit the game, start it again and resume the save
/// restart                     the same, but only up to the first scene
/// bookmark Gas station/Night  start at a moment of the story
/// set one:lamp-given true     set a variable, once a scene has started
/// window 720 1280             resize the window
/// pixels large                use large pixels, on displays with 1080 lines or more; "pixels fine" switches back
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
/// drag Handle to 0.7 0.5      drag from one of these to another
/// hold 0.97 0.42 5.5          press there for 5.5 seconds
/// press Escape                press a key; "press D 1.5" holds it for 1.5 seconds
/// type Captions.json|1        enter text into the field that was tapped
/// pad South                   press a gamepad button; "pad South until scene Bar" repeats it until a claim is true
/// stick -1 0 1.5              move the left stick: right, up, and the time in seconds
/// look 1 0 1.5                move the right stick
/// answer "Good night."        read a conversation until it offers this option, and choose it
/// next                        read the next part, by pressing beside the window
/// read                        read the next conversation, or the rest of this one, until the player is free again
/// listen                      the same for a player who cannot walk anyway, for example in a boat
/// listen until "A landing"    keep reading until a claim is true, even if no conversation is running for a while
/// everybody 2                 talk to every character in the scene twice, choosing the options that were chosen least often
/// expect lamp-given           check a claim: a condition of the story,
/// expect "It gets dark."      a text on the screen,
/// expect no "Talk"            the opposite of a claim,
/// expect scene Overworld      the current scene,
/// expect Ravida near Bench    two nodes within 2 metres of each other,
/// expect New line is there    or a node that exists and is active
/// picture arrival             take a screenshot, if the caller wants any
/// </code>
/// If a line fails, the message describes the screen and the position of the player character, and a screenshot shows it.
/// </summary>
public sealed partial class Walk
{
    const float Patience = 30;
    const float Frame = 1f / 60;
    const float Near = 2;
    const float PressSeconds = 0.06f;
    const float Glance = 0.3f;
    const long Finger = 1;

    readonly string path;
    readonly List<string> troubles = [];
    /// <summary>Whether an option has been chosen, so that the conversation may already be over.</summary>
    bool answered;

    /// <summary>Called for each screenshot with its name, to draw the running scene.</summary>
    public Action<string> ScreenshotTaken { get; init; }

    /// <summary>For walkthroughs that do not select a style.</summary>
    public Epoch Style { get; init; } = Epoch.Modern;

    /// <summary>None: English. Texts of a walkthrough are found in any language.</summary>
    public string Language { get; init; }

    /// <summary>Above 0, taps, holds and drags are made with a finger, and each tap takes this many seconds. 0 plays with the mouse.</summary>
    public float Touch { get; init; }

    public Walk(string path) => this.path = path;

    /// <summary>Plays the whole file. Throws a <see cref="WalkFailure"/> with the line at which the game did not do what was expected.</summary>
    public void Play()
    {
        Log.Written += Listen;
        // Starts without any saves.
        string usualSaves = Environment.GetEnvironmentVariable("CLVDATA"), saves = Directory.CreateTempSubdirectory("clv-walk").FullName;
        Environment.SetEnvironmentVariable("CLVDATA", saves);
        Use(Style);
        SharedRandom.Seed(1);
        CLVRandom.seed = 1;
        Devices.Display.Resize(1280, 720);
        Quit();
        try
        {
            int number = 0;
            foreach (string line in File.ReadLines(path))
            {
                number++;
                string step = line.Split('#')[0].Trim();
                if (step != "") Take(step, number);
            }
        }
        finally
        {
            Log.Written -= Listen;
            Quit();
            Devices.ReleaseAll();
            Devices.Gamepad = null;
            Environment.SetEnvironmentVariable("CLVDATA", usualSaves);
            Directory.Delete(saves, true);
        }
    }

    static void Use(Epoch style)
    {
        GameSettings.defaultEpoch = style;
    }

    /// <summary>Resets everything that is not stored on disk, as if the game had been closed.</summary>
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

    void Listen(LogKind kind, string text)
    {
        if (kind == LogKind.Error || kind == LogKind.Warning && text.StartsWith("No font of this system")) troubles.Add(text);
    }

    void Take(string step, int number)
    {
        try
        {
            int space = step.IndexOf(' ');
            var (verb, rest) = space < 0 ? (step, "") : (step[..space], step[(space + 1)..].Trim());
            Do(verb, rest);
        }
        catch (Exception failure)
        {
            throw Failed($"{path}:{number}: {step}\n  {failure.Message}\n  {Surroundings()}", failure);
        }
        if (troubles.Count > 0) throw Failed($"{path}:{number}: {step}\n  {string.Join("\n  ", troubles)}\n  {Surroundings()}");
    }

    WalkFailure Failed(string message, Exception cause = null)
    {
        ScreenshotTaken?.Invoke(Path.GetFileNameWithoutExtension(path) + "-failed");
        return new WalkFailure(message, cause);
    }

    void Do(string verb, string rest)
    {
        if (verb is "tap" or "drag" or "hold" or "press" or "pad" or "scene" or "restart" or "bookmark") answered = false;
        if (verb is "tap" or "pad" or "expect") LetItBeTyped();
        switch (verb)
        {
            case "scene": Enter(rest); break;
            case "restart":
                Quit();
                Enter(Game.FirstScene);
                break;
            case "begin":
                Do("restart", "");
                Do("wait", "for scene LanguageSelect");
                Do("wait", "1");
                Do("tap", IsModern ? "confirm" : "Play");
                if (Language != null)
                {
                    // The language page has stored its own selection, which this replaces.
                    Do("wait", "for scene SaveSlotSelection");
                    GameSettings.main.language = Language;
                    GameSettings.ApplyLanguageSettings();
                    GameSettings.WriteSettingsToFile();
                }
                Open("New game");
                Do("wait", "for scene Revidod");
                break;
            case "return":
                Do("restart", "");
                Open("Continue");
                break;
            case "bookmark": Jump(rest); break;
            case "set" when !GameStateManager.main.Exists(): throw new InvalidOperationException("Variables can only be set once a scene or a bookmark has started.");
            case "set": GameStateManager.SetGameVar(rest.Split(' ')[0], rest[(rest.IndexOf(' ') + 1)..]); break;
            case "window":
                Devices.Display.Resize((int)Number(rest.Split(' ')[0]), (int)Number(rest.Split(' ')[1]));
                // Before the first scene, no component notices the new size.
                if (!GraphicsManager.main.Exists()) GraphicsManager.PostResolutionChange();
                break;
            case "style":
                Use(EpochUtility.FromString(rest));
                GameSettings.SetDefaultSettings();
                // Applies after a restart, too.
                GameSettings.WriteSettingsToFile();
                break;
            case "pixels":
                GameSettings.main.downsample = rest == "large";
                GraphicsManager.PostResolutionChange();
                break;
            case "days": Clock.SkipAhead(Number(rest) * 86400); break;
            case "language": GameSettings.main.language = rest; break;
            case "developers": GameSettings.main.console = true; break;
            case "keys": GameSettings.main.keyboardAsGamepad = true; break;
            case "wait" when rest.StartsWith("for "): Await(() => Holds(rest[4..].Trim()), "The claim has not become true"); break;
            case "wait" when rest.Split(" for ", 2) is [var seconds, var claim]: Await(() => Holds(claim.Trim()), "The claim has not become true", Number(seconds)); break;
            case "wait": Stage.Play(Number(rest)); break;
            case "tap" when rest.Split(" until ", 2) is [var sign, var claim]:
                for (float waited = 0; !Holds(claim); waited += 1)
                {
                    if (waited > 200) throw new TimeoutException("The claim has not become true.");
                    if (Holds(sign)) Tap(sign);
                    Stage.Play(1);
                }
                break;
            case "tap":
                // Classic questions ignore presses until there was time to read them.
                Await(() => !Stage.All<Clv.UI.Classic.MenuWindow>().Exists(menu => menu.visible && !menu.pressGuard.acceptsPresses), "The question cannot be answered");
                Tap(rest);
                break;
            case "drag": Drag(rest); break;
            case "hold": PressAt(rest[..rest.LastIndexOf(' ')], Number(rest[rest.LastIndexOf(' ')..])); break;
            case "press": Press(rest.Split(' ')); break;
            case "type":
                Devices.TypedText = rest;
                Stage.Step(Frame);
                break;
            case "pad" when rest.Split(" until ", 2) is [var button, var claim]:
                for (int presses = 0; !Holds(claim); presses++)
                {
                    if (presses > 100) throw new TimeoutException("The claim has not become true.");
                    Do("pad", button);
                    Stage.Play(1.2f);
                    LetItBeTyped();
                }
                break;
            case "pad": Hold(Pad[Enum.Parse<GamepadButton>(rest)], PressSeconds); break;
            case "stick": Push([.. rest.Split(' ').Select(Number)], (pad, way) => pad.leftStick = way); break;
            case "look": Push([.. rest.Split(' ').Select(Number)], (pad, way) => pad.rightStick = way); break;
            case "answer":
                if (!IsQuoted(rest, out string words)) throw new FormatException("\"answer\" needs a text in quotation marks");
                // An option that has just been offered may already be disappearing.
                do
                {
                    ReadUntil(() => ScreenContent.FindOption(words) != null);
                    Stage.Play(0.5f);
                }
                while (ScreenContent.FindOption(words) == null);
                LetItBeTyped();
                Tap(() => ScreenContent.FindOption(words));
                answered = true;
                break;
            case "next":
                LetItBeTyped();
                ReadOn();
                break;
            case "read": Read(); break;
            case "listen" when rest.StartsWith("until "):
                for (float waited = 0; !Holds(rest[6..].Trim()); waited += 1)
                {
                    if (waited > 300) throw new TimeoutException("The claim has not become true.");
                    if (IsTalking) ReadOn();
                    Stage.Play(1);
                }
                break;
            case "listen": Listen(); break;
            case "everybody": SpeakWithEverybody((int)Number(rest)); break;
            case "expect" when Holds(rest): break;
            case "expect": throw new InvalidOperationException("The claim is false.");
            case "picture" when ScreenshotTaken != null: ScreenshotTaken(rest); break;
            case "picture": Stage.Play(Screenshots.Duration); break;
            default: throw new FormatException($"There is no command \"{verb}\"");
        }
    }

    void Enter(string scene)
    {
        if (Language != null && scene != Game.FirstScene) GameSettings.main.language = Language;
        if (!Stage.Enter(scene)) throw new FileNotFoundException("There is no such scene");
        // Players look at a scene before they act.
        Stage.Play(0.5f);
    }

    /// <summary>Opens the latest save. In the Classic style, its slot has to be chosen first.</summary>
    void Open(string word)
    {
        Do("wait", "for scene SaveSlotSelection");
        Do("wait", "1");
        if (!IsModern)
        {
            Do("tap", $"Slot{SaveSlotSelection.LastSlot}");
            Do("wait", $"for \"{word}\"");
        }
        Do("tap", $"\"{word}\"");
    }

    void Jump(string name)
    {
        var bookmark = Resources.TextsIn("Bookmarks").Select(t => DebugBookmark.FromText(t.text)).First(b => b.name == name);
        Enter(bookmark.scene);
        bookmark.LoadBookmark();
        Stage.Step();
    }

    // ---- input

    /// <summary>Moves the mouse to the target step by step, because a pointer that jumps is taken for a finger. Follows targets that move.</summary>
    void Tap(string target) => Tap(() => Place(target));

    void Tap(Func<Vector2?> target)
    {
        if (Touch > 0)
        {
            // Players see the result of one touch before the next.
            Stage.Play(Glance);
            TouchAt(target() ?? throw new InvalidOperationException("The target has disappeared"), Touch);
            return;
        }
        var mouse = Devices.Mouse;
        // The game may have moved the pointer.
        if (Devices.Cursor.warp is { } taken) mouse.position = taken;
        Devices.Cursor.warp = null;
        for (int step = 0; step < 10; step++)
        {
            // A target that reacts to the press may be gone before the button is released.
            var at = step > 8 ? null : target();
            if (at == null && step <= 5) throw new InvalidOperationException("The target has disappeared");
            var next = at is { } place ? Vector2.Lerp(mouse.position, place, Math.Min((step + 1) / 4f, 1)) : mouse.position;
            mouse.delta = next - mouse.position;
            mouse.position = next;
            if (step == 5) mouse.left.Set(true);
            if (step == 8) mouse.left.Set(false);
            Stage.Step(Frame);
        }
    }

    static void TouchAt(Vector2 place, float seconds)
    {
        Devices.TouchDown(Finger, place);
        Stage.Play(seconds);
        Devices.TouchUp(Finger);
        Stage.Step(Frame);
    }

    void Drag(string way)
    {
        if (FromTo().Match(way) is not { Success: true } match) throw new FormatException("Expected: drag TARGET to TARGET");
        var (mouse, from, to) = (Devices.Mouse, Place(match.Groups[1].Value), Place(match.Groups[2].Value));
        if (Touch > 0) Devices.TouchDown(Finger, from);
        else
        {
            Move(from);
            mouse.left.Set(true);
        }
        const int Steps = 30;
        for (int step = 0; step <= Steps; step++) Move(Vector2.Lerp(from, to, (float)step / Steps));
        if (Touch > 0) Devices.TouchUp(Finger);
        else mouse.left.Set(false);
        Move(to);
    }

    void PressAt(string target, float seconds)
    {
        if (Touch > 0)
        {
            TouchAt(Place(target), seconds);
            return;
        }
        var (from, to) = (Devices.Mouse.position, Place(target));
        for (int step = 1; step <= 5; step++) Move(Vector2.Lerp(from, to, Math.Min(step / 4f, 1)));
        Hold(Devices.Mouse.left, seconds);
    }

    void Move(Vector2 next)
    {
        var mouse = Devices.Mouse;
        if (Touch > 0) Devices.TouchMove(Finger, next);
        else (mouse.delta, mouse.position) = (next - mouse.position, next);
        Stage.Step(Frame);
    }

    static void Press(string[] words)
    {
        if (!Enum.TryParse(words[0], true, out Key key)) throw new FormatException($"There is no key \"{words[0]}\"");
        Hold(Devices.Keyboard(key), words.Length > 1 ? Number(words[1]) : PressSeconds);
    }

    static void Hold(ButtonState button, float seconds)
    {
        button.Set(true);
        Stage.Play(seconds);
        button.Set(false);
        Stage.Step(Frame);
    }

    static GamepadState Pad => Devices.Gamepad ??= new GamepadState();

    static void Push(float[] numbers, Action<GamepadState, Vector2> stick)
    {
        stick(Pad, new Vector2(numbers[0], numbers[1]));
        Stage.Play(numbers[2]);
        stick(Pad, default);
        Stage.Step(Frame);
    }

    void Listen()
    {
        if (!answered) Await(() => IsTalking, "No conversation has started");
        answered = false;
        ReadUntil(() => !IsTalking);
    }

    void Read()
    {
        string scene = Stage.SceneName;
        Listen();
        // Afterwards, the game may lock the player again or change the scene.
        Await(() => IsFree || IsOfferedSomething || Stage.SceneName != scene, "The player has not been free");
        // The last line has to disappear first.
        Stage.Play(0.5f);
    }

    /// <summary>Waits until Classic text has been typed, because options cannot be chosen before. The next line or the options follow a moment later.</summary>
    static void LetItBeTyped()
    {
        const float Moment = 0.2f;
        if (!IsTyping) return;
        for (float waited = 0, quiet = 0; waited < Patience && quiet < Moment; waited += Frame)
        {
            Stage.Step(Frame);
            quiet = IsTyping ? 0 : quiet + Frame;
        }
    }

    void ReadUntil(Func<bool> enough)
    {
        for (float read = 0; !enough(); read += 0.6f)
        {
            if (read > 2 * Patience) throw new TimeoutException("The conversation takes too long.");
            // Without a conversation, the player character is still on the way to one.
            if (IsTalking) ReadOn();
            Stage.Play(0.4f);
        }
    }

    /// <summary>Presses beside the window, where no option can be chosen by mistake. Classic text ends with a link on its last word, which is pressed instead.</summary>
    void ReadOn()
    {
        var last = Stage.All<TextArea>().FindAll(area => area.visible).ConvertAll(area => area.linkup.GetValueOrDefault("*end")).Find(link => link != null);
        if (last == null) Tap("0.5 0.005");
        else Tap(() => last.GetViewportRect().Center * new Vector2(Devices.Display.Width, Devices.Display.Height));
    }

    static Vector2 Place(string target)
    {
        var share = TwoNumbers().Match(target);
        if (share.Success) return new Vector2(Number(share.Groups[1].Value), Number(share.Groups[2].Value)) * new Vector2(Devices.Display.Width, Devices.Display.Height);
        var place = IsQuoted(target, out string words) ? ScreenContent.FindText(words) : ScreenContent.FindNode(target);
        return place ?? throw new InvalidOperationException("It is not on the screen.");
    }

    // ---- state of the game

    static bool IsModern => GameSettings.main.epoch == Epoch.Modern;

    static bool IsTyping => Stage.All<TextArea>().Exists(a => a.busy && a.visible && a.opacity > 0);

    static bool IsTalking => DialogManager.main.OrNull()?.dialogRunning == true;

    static bool IsFree => Actor.current == null && Marker.main.OrNull()?.locked != true && InputManager.main.OrNull()?.locked != true && !GameStateManager.paused;

    /// <summary>A player who cannot walk may still be offered actions, as long as input is not locked.</summary>
    static bool IsOfferedSomething => InputManager.main.OrNull()?.locked != true && Stage.All<Actor>().Exists(a => a.tab?.GetVisibleState() == true);

    static void Await(Func<bool> done, string trouble, float patience = Patience)
    {
        for (float waited = 0; !done(); waited += Frame)
        {
            if (waited > patience) throw new TimeoutException($"{trouble} in {patience} seconds.");
            Stage.Step(Frame);
        }
    }

    static bool Holds(string claim)
    {
        if (claim.StartsWith("no ")) return !Holds(claim[3..].Trim());
        if (claim.StartsWith("scene ")) return Stage.SceneName == claim[6..].Trim();
        if (claim.Split(" near ") is [var who, var what]) return Vector3.Distance(ScreenContent.Find(who).Position, ScreenContent.Find(what).Position) < Near;
        if (claim.EndsWith(" is there")) return Stage.FindAnywhere(claim[..^9].Trim()) != null;
        return IsQuoted(claim, out string words) ? ScreenContent.FindText(words) != null : GameStateManager.CheckCondition(claim);
    }

    static string Surroundings() => $"The scene is {Stage.SceneName}; {Player()}the screen shows: {string.Join(" | ", ScreenContent.Texts().DefaultIfEmpty("nothing"))}";

    static string Player()
    {
        if (Marker.main.OrNull()?.follower.OrNull() is not { } player) return "";
        var place = player.node.Position;
        string holder = IsFree ? "" : Actor.current.Exists() ? $", locked by {Actor.current.node.name}" : ", locked";
        return FormattableString.Invariant($"{player.node.name} stands at {place.X:0.0} {place.Y:0.0} {place.Z:0.0}{holder}; ");
    }

    static bool IsQuoted(string text, out string words)
    {
        words = text.Trim('"');
        return text.Length > 1 && text[0] == '"' && text[^1] == '"';
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^([\d.]+)\s+([\d.]+)$")]
    private static partial Regex TwoNumbers();

    [GeneratedRegex("""^(".+?"|.+?)\s+to\s+(.+)$""")]
    private static partial Regex FromTo();
}

public sealed class WalkFailure(string message, Exception cause = null) : Exception(message, cause);
