/*
 * Drives a dialog of two conversations that are started together and take turns in having the
 * focus. Start creates both without starting them and picks the window style; StartConversation
 * needs these results and sets running, which gates SetFocus and the work of each frame. Update
 * then moves the focus away from a conversation that has ended, and calls EndDialog when both
 * have. Requests from the pointer, the events and the toggle all pass through SetFocus, which
 * decides whether they are granted.
 */
namespace Clv;

/// <summary>Runs two conversations side by side. One of them has the focus.</summary>
public partial class GroveDialogManager : VexelBehavior
{
    /// <summary>Seconds from an event that enables or disables focus to its effect.</summary>
    const float FocusChangeDelay = 0.5f;

    public static GroveDialogManager main;

    public TextAsset leftConversationXml, rightConversationXml;
    public GroveUI_Modern uiModern;
    public GroveUI_Classic uiClassic;
    IGroveWindows windows;
    public BaseConversation leftConversation, rightConversation;
    public DialogWindowConfig leftConfig, rightConfig;
    public bool running, bothDone;

    protected override void Create()
    {
        main = this;
        // Both styles stay hidden until Start knows which one the conversations use.
        uiModern.node.IsActive = false;
        if (uiClassic.Exists()) uiClassic.node.IsActive = false;
        ModernGroveConversation.ToggleFocus = ToggleFocus;
    }

    protected override void OnDestroyed()
    {
        // The handler is static, so it is cleared only while it is still this manager's; another
        // manager may have replaced it.
        if (ModernGroveConversation.ToggleFocus == ToggleFocus) ModernGroveConversation.ToggleFocus = null;
    }

    protected override void Start()
    {
        leftConversation = DialogManager.main.Conversation(leftConversationXml, deferStart: true, grove: true);
        rightConversation = DialogManager.main.Conversation(rightConversationXml, deferStart: true, grove: true);
        (leftConfig, rightConfig) = (new DialogWindowConfig(), new DialogWindowConfig());
        // IsClassic tests the type of leftConversation, so the conversations have to exist before
        // this choice.
        windows = IsClassic ? uiClassic : uiModern;
        (IsClassic ? uiClassic.node : uiModern.node).IsActive = true;
        if (IsClassic) StartClassic();
        else uiModern.manager = this;
        windows.ConfigureWindows(leftConfig, rightConfig);
        leftConversation.ConfigureWindow(leftConfig);
        rightConversation.ConfigureWindow(rightConfig);
    }

    public void BeginDialog() => windows.BeginDialog();

    public void StartConversation()
    {
        leftConversation.StartConversation();
        rightConversation.StartConversation();
        windows.StartConversations(leftConversation, rightConversation);
        rightConversation.CanFocus = leftConversation.CanFocus = true;
        // Has to be set before SetFocus, which does nothing while the dialog is not running.
        running = true;
        SetFocus(leftConversation, false);
        EventManager.AddEventListener("disable-focus-left", () => SetFocusEnabled(leftConversation, false));
        EventManager.AddEventListener("disable-focus-right", () => SetFocusEnabled(rightConversation, false));
        EventManager.AddEventListener("enable-focus-left", () => SetFocusEnabled(leftConversation, true));
        EventManager.AddEventListener("enable-focus-right", () => SetFocusEnabled(rightConversation, true));
        EventManager.TriggerEvent("play-music");
    }

    // ---- focus

    BaseConversation GetOther(BaseConversation c) => c == leftConversation ? rightConversation : leftConversation;

    /// <summary>Moves the focus to a conversation that has not ended. If the other one has ended, <see cref="BaseConversation.CanFocus"/> does not matter.</summary>
    public void SetFocus(BaseConversation c, bool overrideFocusDisable)
    {
        if (!running || c.done || c.IsFocused) return;
        if (!c.CanFocus && !overrideFocusDisable && !GetOther(c).done) return;
        if (c == leftConversation) windows.FocusLeft();
        else windows.FocusRight();
        // Unfocusing comes first, so that the two are not focused at the same time.
        GetOther(c).Unfocus();
        c.Focus();
    }

    /// <summary>
    /// The dialog can end during the delay, hence the check of running inside. Disabling passes the
    /// focus on, but if the other conversation is disabled too and this one has not ended, SetFocus
    /// refuses and the focus stays.
    /// </summary>
    public void SetFocusEnabled(BaseConversation c, bool CanFocus) => StartCoroutine(TimeUtils.Delay(() =>
    {
        if (!running) return;
        c.CanFocus = CanFocus;
        if (!CanFocus) SetFocus(GetOther(c), false);
    }, FocusChangeDelay));

    public void ToggleFocus()
    {
        if (leftConversation.IsFocused) SetFocus(rightConversation, false);
        else if (rightConversation.IsFocused) SetFocus(leftConversation, false);
    }

    public void FocusLeft()
    {
        if (rightConversation.IsFocused) SetFocus(leftConversation, false);
    }

    public void FocusRight()
    {
        if (leftConversation.IsFocused) SetFocus(rightConversation, false);
    }

    // ---- update

    protected override void Update()
    {
        if (!running) return;
        // Runs every frame, so a pointer at 0.7 takes the focus back to the right after a toggle
        // to the left, if the right one may have it.
        if (IsClassic) FocusByPointer();
        if (leftConversation.done && rightConversation.done) EndDialog();
        else if (leftConversation.done) SetFocus(rightConversation, true);
        else if (rightConversation.done) SetFocus(leftConversation, true);
    }

    protected override void LateUpdate()
    {
        if (running) TopAnchorText();
    }

    void EndDialog()
    {
        bothDone = true;
        leftConversation.Unfocus();
        rightConversation.Unfocus();
        DialogManager.main.RemoveConversation(leftConversation);
        DialogManager.main.RemoveConversation(rightConversation);
        windows.CleanUp();
        // Keeps Update from ending the dialog again, and turns pending focus changes into no-ops.
        running = false;
        GameStateManager.SetGameVar("riverworld-show-log-grove-disembarked", true, true);
        EventManager.TriggerEvent("grove-conversation-complete");
    }
}
