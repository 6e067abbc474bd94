using System.Xml;

namespace Clv;

public enum ConversationFormat { Default, Single }

/// <summary>What comes after a line.</summary>
public enum ConversationElement { Nothing, Line, Option, More, End }

/// <summary>Hears every letter that a Classic window prints.</summary>
public interface ITypewriterBuffer
{
    void KeyPeek(char letter);
    /// <summary>What will close the tags within which it stands.</summary>
    IReadOnlyCollection<string> opened { set; }
}

/// <summary>Plays a conversation: scenes of lines, answers between them, and the way on. How it looks is left to a presenter.</summary>
public abstract partial class BaseConversation : VexelBehavior
{
    public Dictionary<string, DialogScene> scenes { get; protected set; } = [];
    /// <summary>Events that end it, joined by ",".</summary>
    public string endingEvent = "";
    public string endButtonText { get; protected set; } = "";
    public DialogScene currentScene { get; protected set; }
    public DialogWindowConfig windowConfig { get; protected set; }
    public readonly List<DialogAudioFadeEvent> endingAudioFadeEvents = [];
    public readonly DialogTemplateSet currentTemplateSet = new();
    public readonly Dictionary<string, List<XmlNode>> randomTextSets = [];
    public bool trackReadingSpeed;
    bool flowsOn;
    public readonly Dictionary<string, DialogFragment> fragments = [];
    /// <summary>Lines begun in the current scene.</summary>
    public int currentLineCounter { get; protected set; }
    /// <summary>As shown: in the player's language and in capitals.</summary>
    public string lastSpeakerName { get; protected set; }
    public ConversationFormat format { get; protected set; }
    /// <summary>As written.</summary>
    public string lastSpeakerNameInvariant;
    public string fileName { get; protected set; }
    /// <summary>A press anywhere goes on, not only one on the button.</summary>
    public bool clickAnywhere { get; protected set; } = true;
    /// <summary>Several answers stand there to be chosen from.</summary>
    public bool asks { get; protected set; }
    /// <summary>Everything has been said; others wait for this.</summary>
    public bool done { get; protected set; }
    public readonly List<string> debugEndingEvents = [], debugEndingBlocking = [], debugEndingGamevars = [];
    public readonly List<DialogAudioFadeEvent> debugEndingAudioEvents = [];
    public string globalStyle { get; protected set; }
    public int lastParagraphLineCount { get; protected set; }
    public int totalOptionLineCount { get; protected set; }
    /// <summary>The scene to enter next. Whoever shows options and links writes it.</summary>
    public string sceneName { get; protected set; }

    readonly HashSet<DialogScene> enteredInThisFrame = [];
    int frame;

    // ---- what a presenter does

    /// <summary>Makes what it draws with. The first call of all.</summary>
    public abstract void SetUpComponents();
    public abstract IEnumerator<Wait> CleanUp();
    public abstract IEnumerator<Wait> AnimateOpening();
    public abstract void ClearHistory();
    /// <summary>Ends when the line is fully shown; its links stay open.</summary>
    public abstract IEnumerator<Wait> ShowLine(DialogLine line, string speakerLabel, string text, ConversationElement nextThing);
    /// <summary>Ends when the player asks to go on.</summary>
    public abstract IEnumerator<Wait> ShowMoreButton();
    /// <summary>Ends when a link was chosen and its scene written to <see cref="sceneName"/>.</summary>
    public abstract IEnumerator<Wait> WaitForHyperlink(DialogLine line);
    public abstract IEnumerator<Wait> ShowDivider();
    /// <summary>Ends when one was chosen, <see cref="ChooseDialogOption"/> called, and what it returned is shown.</summary>
    public abstract IEnumerator<Wait> ShowOptions(DialogOption[] options);
    public abstract IEnumerator<Wait> ShowEndConversationButton();
    public abstract void ApplyWindowConfig(DialogWindowConfig config);
    public abstract void SetupZaveriPrinter(ITypewriterBuffer typewriterBuffer);
    /// <summary>Takes <see cref="Choose"/>, and returns the text that stands for the options from now on.</summary>
    public abstract string ChooseDialogOption(DialogOption option);
    public abstract bool CanFocus { get; set; }
    public abstract bool IsFocused { get; set; }
    public abstract void Focus();
    public abstract void Unfocus();
    public abstract void SetContentPosition(Vector3 newPos);

    public virtual void ConfigureWindow(DialogWindowConfig config) => windowConfig = config;

    // ---- the conversation

    public void StartConversation()
    {
        SetUpComponents();
        StartCoroutine(Talk());
    }

    IEnumerator<Wait> Talk()
    {
        // Whoever started the conversation may still give it a window.
        yield return Wait.EndOfFrame;
        windowConfig ??= DialogWindowConfig.GetFormatDefaults(format);
        ApplyWindowConfig(windowConfig);
        sceneName = DialogManager.FIRST_SCENE_NAME;
        endButtonText = DialogManager.DEFAULT_END_BUTTON_TEXT;
        yield return StartCoroutine(AnimateOpening());

        // Something that cannot be shown ends the conversation: it must not keep the player in it.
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
            if (ComesRoundAgain(scene)) yield return null;
            if (Enter(scene)) yield return StartCoroutine(Play(scene));
        }
    }

    /// <summary>Scenes that say nothing may lead to each other in a circle, which must not hold the frame.</summary>
    bool ComesRoundAgain(DialogScene scene)
    {
        if (frame != Clock.Frame) enteredInThisFrame.Clear();
        frame = Clock.Frame;
        return !enteredInThisFrame.Add(scene);
    }

    /// <summary>Lets the scene act; false when it only leads on to another one.</summary>
    bool Enter(DialogScene scene)
    {
        currentScene = scene;
        // Asked before the scene changes anything.
        string redirection = scene.GetGotoScene(false);
        endButtonText = LocUtility.PostprocessNonEnglishText(LocManager.main.Loc(scene.endText, scene.endTextTid));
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

    IEnumerator<Wait> Play(DialogScene scene)
    {
        var activeLines = scene.lines.FindAll(line => GameStateManager.CheckCondition(line.condition, true));
        foreach (var line in activeLines)
        {
            yield return StartCoroutine(Say(line, activeLines, scene));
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
            asks = options.Length > 1;
            yield return StartCoroutine(ShowOptions(options));
            asks = false;
        }
        else if (!string.IsNullOrEmpty(scene.nextScene))
        {
            if (!string.IsNullOrEmpty(scene.waitForCondition))
                while (!GameStateManager.CheckCondition(scene.waitForCondition, false)) yield return null;
            sceneName = scene.nextScene;
        }
    }

    IEnumerator<Wait> Say(DialogLine line, List<DialogLine> activeLines, DialogScene scene)
    {
        currentLineCounter++;
        if (trackReadingSpeed) TrackReadingSpeed(scene, line);
        EventManager.TriggerEvent(line.eventToTrigger);
        QueueScript(line.blocking);

        string style = StyleOrDefault(line.style);
        string text = DialogLineStyle.ApplyLineStyle(style, line.body);
        string label = GetSpeakerLabel(line.speakerName, style);
        text = ParseLineXml(text, this);
        label = ParseLineXml(label, this);
        if (line.doubleSpace) text = text.Replace("\n", "\n\n");
        text = FormatHyperlinks(text);
        // What a condition leaves out cannot be chosen, and nobody waits for it.
        line.hasHyperLinks = text.Contains("<link");
        var next = GetNextThing(line, activeLines, scene);
        // Nobody is asked to go on before the next line.
        flowsOn = next is ConversationElement.Line or ConversationElement.Nothing && !line.hasHyperLinks;
        yield return StartCoroutine(ShowLine(line, label, text, next));

        EventManager.TriggerEvent(line.displayCompleteEvent);
        if (!ShouldShowMoreButtonNext(scene, activeLines, line)) yield break;
        EventManager.TriggerEvent("dialog-waiting-for-player");
        yield return StartCoroutine(ShowMoreButton());
        EventManager.TriggerEvent("dialog-done-waiting-for-player");
    }

    public void TrackReadingSpeed(DialogScene scene, DialogLine line) => DialogManager.main.SampleReadingTime(line.body, flowsOn);

    protected static void QueueScript(string script)
    {
        if (!string.IsNullOrEmpty(script)) BlockingManager.main.QueueScript(script);
    }

    // ---- what follows a line

    public ConversationElement GetNextThing(DialogLine line, List<DialogLine> activeLines, DialogScene scene)
    {
        if (ShouldShowMoreButtonNext(scene, activeLines, line)) return ConversationElement.More;
        if (IsLastLineInConversation(line, activeLines, scene)) return ConversationElement.End;
        if (line != activeLines[^1]) return ConversationElement.Line;
        return DialogManager.main.AnyValidOptions(scene.options) ? ConversationElement.Option : ConversationElement.Nothing;
    }

    public bool ShouldShowMoreButtonNext(DialogScene scene, List<DialogLine> activeLines, DialogLine line)
    {
        bool last = line == activeLines[^1];
        if (IsLastLineInConversation(line, activeLines, scene)) return false;
        if (last && DialogManager.main.AnyValidOptions(scene.options)) return false;
        if (!line.pause || line.hasHyperLinks) return false;
        // The scene itself waits for something better than the player.
        return !last || string.IsNullOrEmpty(scene.waitForCondition);
    }

    public bool IsLastLineInConversation(DialogLine line, List<DialogLine> activeLines, DialogScene scene) =>
        line == activeLines[^1] && scene.nextScene == DialogManager.END_SCENE_NAME;

    // ---- answers and the end

    /// <summary>What every presenter does first with the option that was chosen.</summary>
    protected void Choose(DialogOption option)
    {
        if (!string.IsNullOrEmpty(option.variableChange)) option.ApplyVariableChange();
        option.alreadyChosen = true;
        EventManager.TriggerEvent(option.eventName);
        QueueScript(option.blocking);
        sceneName = option.gotoSceneName;
    }

    public virtual IEnumerator<Wait> End(bool debug)
    {
        FinishConversation(debug);
        yield return StartCoroutine(CleanUp());
        DialogManager.main.RemoveConversation(this);
        EventManager.TriggerEvent("dialog-hidden");
    }

    /// <summary>Everything of the end but the window.</summary>
    protected void FinishConversation(bool debug)
    {
        DebugManager.Log("Ending conversation.", DebugMask.Dialog);
        if (debug && DebugManager.Debug) RunDebugEnding();
        EventManager.TriggerEvent(endingEvent);
        done = true;
    }

    void RunDebugEnding()
    {
        debugEndingEvents.ForEach(EventManager.TriggerEvent);
        debugEndingBlocking.ForEach(QueueScript);
        foreach (string change in debugEndingGamevars)
            if (change.Split('=') is [var name, var value, ..]) GameStateManager.SetGameVar(name, value, true);
        debugEndingAudioEvents.ForEach(fade => fade.Run());
    }
}
