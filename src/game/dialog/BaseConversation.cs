using System.Xml;

namespace Clv;

public enum ConversationFormat { Default, Single }

/// <summary>What follows a line.</summary>
public enum ConversationElement { Nothing, Line, Option, More, End }

/// <summary>Receives each character that a Classic window prints.</summary>
public interface ITypewriterBuffer
{
    void OnLetterPrinted(char letter);
    /// <summary>The closing tags of all elements around the next character.</summary>
    IReadOnlyCollection<string> ClosingTags { set; }
}

/// <summary>Plays a conversation: the lines of a dialog scene, its options, then the next dialog scene. Derived classes display it.</summary>
public abstract partial class BaseConversation : VexelBehavior
{
    public Dictionary<string, DialogScene> scenes { get; protected set; } = [];
    /// <summary>Events that are raised at the end, separated by ",".</summary>
    public string endingEvent = "";
    public string endButtonText { get; protected set; } = "";
    public DialogScene currentScene { get; protected set; }
    public DialogWindowConfig windowConfig { get; protected set; }
    public readonly List<DialogAudioFadeEvent> endingAudioFadeEvents = [];
    public readonly DialogTemplateSet currentTemplateSet = new();
    public readonly Dictionary<string, List<XmlNode>> randomTextSets = [];
    public bool trackReadingSpeed;
    bool continuesWithoutPause;
    public readonly Dictionary<string, DialogFragment> fragments = [];
    /// <summary>The number of lines that were started in the current dialog scene.</summary>
    public int currentLineCounter { get; protected set; }
    /// <summary>As shown: translated and in capitals.</summary>
    public string lastSpeakerName { get; protected set; }
    public ConversationFormat format { get; protected set; }
    /// <summary>As written in the conversation file.</summary>
    public string lastSpeakerNameInvariant;
    public string fileName { get; protected set; }
    /// <summary>Whether a press anywhere continues the conversation.</summary>
    public bool clickAnywhere { get; protected set; } = true;
    /// <summary>Whether the player has to choose from several options.</summary>
    public bool IsAwaitingChoice { get; protected set; }
    /// <summary>Whether the conversation is over. Its window may still be closing.</summary>
    public bool done { get; protected set; }
    public readonly List<string> debugEndingEvents = [], debugEndingBlocking = [], debugEndingGamevars = [];
    public readonly List<DialogAudioFadeEvent> debugEndingAudioEvents = [];
    public string globalStyle { get; protected set; }
    public int lastParagraphLineCount { get; protected set; }
    public int totalOptionLineCount { get; protected set; }
    /// <summary>Name of the dialog scene to enter next.</summary>
    public string sceneName { get; protected set; }

    readonly HashSet<DialogScene> enteredInThisFrame = [];
    int frame;

    // ---- display

    /// <summary>Creates the components that display the conversation. Called when it starts.</summary>
    public abstract void SetUpComponents();
    public abstract IEnumerator<Wait> CleanUp();
    public abstract IEnumerator<Wait> AnimateOpening();
    public abstract void ClearHistory();
    /// <summary>Adds a line. Its links are left to <see cref="WaitForHyperlink"/>.</summary>
    public abstract IEnumerator<Wait> ShowLine(DialogLine line, string speakerLabel, string text, ConversationElement nextThing);
    /// <summary>Ends when the player continues.</summary>
    public abstract IEnumerator<Wait> ShowMoreButton();
    /// <summary>Ends when a link was chosen and its dialog scene written to <see cref="sceneName"/>.</summary>
    public abstract IEnumerator<Wait> WaitForHyperlink(DialogLine line);
    public abstract IEnumerator<Wait> ShowDivider();
    /// <summary>Ends when the player has chosen an option and <see cref="ChooseDialogOption"/> has applied it.</summary>
    public abstract IEnumerator<Wait> ShowOptions(DialogOption[] options);
    public abstract IEnumerator<Wait> ShowEndConversationButton();
    public abstract void ApplyWindowConfig(DialogWindowConfig config);
    public abstract void SetupZaveriPrinter(ITypewriterBuffer typewriterBuffer);
    /// <summary>Calls <see cref="Choose"/>, and returns the text of the option after the choice.</summary>
    public abstract string ChooseDialogOption(DialogOption option);
    public abstract bool CanFocus { get; set; }
    public abstract bool IsFocused { get; set; }
    public abstract void Focus();
    public abstract void Unfocus();
    public abstract void SetContentPosition(Vector3 newPos);

    public virtual void ConfigureWindow(DialogWindowConfig config) => windowConfig = config;

    // ---- conversation

    public void StartConversation()
    {
        SetUpComponents();
        StartCoroutine(RunConversation());
    }

    IEnumerator<Wait> RunConversation()
    {
        // The caller may still configure the window in this frame.
        yield return Wait.EndOfFrame;
        windowConfig ??= DialogWindowConfig.GetFormatDefaults(format);
        ApplyWindowConfig(windowConfig);
        sceneName = DialogManager.FIRST_SCENE_NAME;
        endButtonText = DialogManager.DEFAULT_END_BUTTON_TEXT;
        yield return StartCoroutine(AnimateOpening());

        // Settled ignores exceptions: a dialog scene that cannot be shown must end the conversation instead of keeping the player in it.
        yield return StartCoroutine(PlayScenes()).Settled;

        yield return StartCoroutine(ShowEndConversationButton());
        if (InputManager.device == InputManager.Device.Mouse) AudioManager.PlayClickSound();
        endingAudioFadeEvents.ForEach(fade => fade.Run());
        yield return StartCoroutine(End(false));
    }

    IEnumerator<Wait> PlayScenes()
    {
        while (sceneName != DialogManager.END_SCENE_NAME)
        {
            if (!scenes.TryGetValue(sceneName ?? "", out var scene))
            {
                Log.Error($"{fileName}: there is no scene \"{sceneName}\"{Spelling.Suggest(sceneName ?? "", scenes.Keys)}; the conversation ends");
                yield break;
            }
            if (WasEnteredInThisFrame(scene)) yield return null;
            if (EnterScene(scene)) yield return StartCoroutine(PlayScene(scene));
        }
    }

    /// <summary>Records that a dialog scene is entered, and returns whether it already was in this frame. Dialog scenes without lines may lead to each other in a circle, which must not block the frame.</summary>
    bool WasEnteredInThisFrame(DialogScene scene)
    {
        if (frame != Clock.Frame) enteredInThisFrame.Clear();
        frame = Clock.Frame;
        return !enteredInThisFrame.Add(scene);
    }

    /// <summary>Runs the commands of a dialog scene. Returns false if it redirects to another one.</summary>
    bool EnterScene(DialogScene scene)
    {
        currentScene = scene;
        // Choose the redirection before the dialog scene changes any variables.
        string redirection = scene.GetGotoScene(false);
        endButtonText = LocUtility.PostprocessNonEnglishText(LocManager.main.Loc(scene.endText, scene.EndTextTid));
        currentLineCounter = 0;
        DoEnterSceneActions(scene);
        if (scene.clearHistory && GameSettings.main.epoch != Epoch.Modern) ClearHistory();
        if (redirection == null) return true;
        sceneName = redirection;
        return false;
    }

    public void DoEnterSceneActions(DialogScene scene)
    {
        scene.SetGameVars();
        scene.TriggerEvents();
        scene.TriggerAudioEvents();
        scene.TriggerBlockingCommands();
    }

    IEnumerator<Wait> PlayScene(DialogScene scene)
    {
        var activeLines = scene.lines.FindAll(line => GameStateManager.CheckCondition(line.condition, true));
        foreach (var line in activeLines)
        {
            yield return StartCoroutine(PlayLine(line, activeLines, scene));
            if (!string.IsNullOrEmpty(scene.skimmingScene) && DialogManager.main.IsPlayerSkimming())
            {
                sceneName = scene.skimmingScene;
                yield break;
            }
            if (line.hasHyperLinks) yield return StartCoroutine(WaitForHyperlink(line));
        }

        if (DialogManager.main.AnyValidOptions(scene.options))
        {
            totalOptionLineCount = lastParagraphLineCount;
            DialogOption[] options = [.. scene.options.Where(option => option.IsValid)];
            IsAwaitingChoice = options.Length > 1;
            yield return StartCoroutine(ShowOptions(options));
            IsAwaitingChoice = false;
        }
        else if (!string.IsNullOrEmpty(scene.nextScene))
        {
            if (!string.IsNullOrEmpty(scene.waitForCondition))
                while (!GameStateManager.CheckCondition(scene.waitForCondition, false)) yield return null;
            sceneName = scene.nextScene;
        }
    }

    IEnumerator<Wait> PlayLine(DialogLine line, List<DialogLine> activeLines, DialogScene scene)
    {
        currentLineCounter++;
        if (trackReadingSpeed) TrackReadingSpeed(scene, line);
        EventManager.TriggerEventSafely(line.eventToTrigger);
        QueueScript(line.blocking);

        string style = StyleOrDefault(line.style);
        string text = DialogLineStyle.ApplyLineStyle(style, line.body);
        string label = GetSpeakerLabel(line.speakerName, style);
        text = ParseLineXml(text, this);
        label = ParseLineXml(label, this);
        if (line.doubleSpace) text = text.Replace("\n", "\n\n");
        text = FormatHyperlinks(text);
        // A condition may have removed the link, and nothing may wait for it then.
        line.hasHyperLinks = text.Contains("<link");
        var nextElement = GetNextThing(line, activeLines, scene);
        // Whether the next line follows without waiting for the player.
        continuesWithoutPause = nextElement is ConversationElement.Line or ConversationElement.Nothing && !line.hasHyperLinks;
        yield return StartCoroutine(ShowLine(line, label, text, nextElement));

        EventManager.TriggerEventSafely(line.displayCompleteEvent);
        if (!ShouldShowMoreButtonNext(scene, activeLines, line)) yield break;
        EventManager.TriggerEventSafely("dialog-waiting-for-player");
        yield return StartCoroutine(ShowMoreButton());
        EventManager.TriggerEventSafely("dialog-done-waiting-for-player");
    }

    public void TrackReadingSpeed(DialogScene scene, DialogLine line) => DialogManager.main.SampleReadingTime(line.body, continuesWithoutPause);

    protected static void QueueScript(string script)
    {
        if (!string.IsNullOrEmpty(script)) BlockingManager.main.QueueScript(script);
    }

    // ---- next element

    public ConversationElement GetNextThing(DialogLine line, List<DialogLine> activeLines, DialogScene scene)
    {
        if (ShouldShowMoreButtonNext(scene, activeLines, line)) return ConversationElement.More;
        if (IsLastLineInConversation(line, activeLines, scene)) return ConversationElement.End;
        if (line != activeLines[^1]) return ConversationElement.Line;
        return DialogManager.main.AnyValidOptions(scene.options) ? ConversationElement.Option : ConversationElement.Nothing;
    }

    public bool ShouldShowMoreButtonNext(DialogScene scene, List<DialogLine> activeLines, DialogLine line)
    {
        bool isLastLine = line == activeLines[^1];
        if (IsLastLineInConversation(line, activeLines, scene)) return false;
        if (isLastLine && DialogManager.main.AnyValidOptions(scene.options)) return false;
        if (!line.pause || line.hasHyperLinks) return false;
        // The dialog scene waits for its condition instead of the player.
        return !isLastLine || string.IsNullOrEmpty(scene.waitForCondition);
    }

    public bool IsLastLineInConversation(DialogLine line, List<DialogLine> activeLines, DialogScene scene) =>
        line == activeLines[^1] && scene.nextScene == DialogManager.END_SCENE_NAME;

    // ---- options and end

    /// <summary>Applies the option that was chosen.</summary>
    protected void Choose(DialogOption option)
    {
        if (!string.IsNullOrEmpty(option.variableChange)) option.ApplyVariableChange();
        option.alreadyChosen = true;
        EventManager.TriggerEventSafely(option.eventName);
        QueueScript(option.blocking);
        sceneName = option.gotoSceneName;
    }

    public virtual IEnumerator<Wait> End(bool debug)
    {
        FinishConversation(debug);
        yield return StartCoroutine(CleanUp());
        DialogManager.main.RemoveConversation(this);
        EventManager.TriggerEventSafely("dialog-hidden");
    }

    /// <summary>Marks the conversation as done, and raises its ending event. Its window stays open.</summary>
    protected void FinishConversation(bool debug)
    {
        DebugManager.Log("Ending conversation.", DebugMask.Dialog);
        if (debug && DebugManager.Debug) RunDebugEnding();
        EventManager.TriggerEventSafely(endingEvent);
        done = true;
    }

    void RunDebugEnding()
    {
        debugEndingEvents.ForEach(EventManager.TriggerEventSafely);
        debugEndingBlocking.ForEach(QueueScript);
        foreach (string change in debugEndingGamevars)
            if (change.Split('=') is [var name, var value, ..]) GameStateManager.SetGameVar(name, value, true);
        debugEndingAudioEvents.ForEach(fade => fade.Run());
    }
}
