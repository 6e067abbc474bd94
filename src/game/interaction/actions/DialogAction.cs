namespace Clv;

public class ConditionalConversation
{
    public string condition = "";
    public TextAsset conversationFile;
}

/// <summary>Starts a conversation, and ends with it.</summary>
public class DialogAction : ActorAction
{
    public TextAsset conversation;
    /// <summary>Without one conversation for always: the first whose condition holds.</summary>
    public List<ConditionalConversation> conditionalConversationList = [];
    /// <summary>What the window leaves in sight.</summary>
    public FocalPoint focalPoint = new();
    /// <summary>The actor offers nothing afterwards.</summary>
    public bool oneTimeOnly;
    public string actorStartConversationEvent = "";

    public bool classicWindowNoArrow;
    public int classicWindowWidth = -1, classicWindowHeight = -1;
    public TextWindow.Placement classicWindowPlacement;
    public TextWindow.Locking classicWindowLocking;
    public bool classicWindowManualPositioning;
    public Node classicWindowTrack;
    public Vector2 classicWindowPosition;
    public float classicWindowArrowOffset;

    /// <summary>The window is as said here, not as the document's format has it.</summary>
    public bool modernWindowOverride;
    public bool modernWindowShiftView = true;
    public DialogWindowPlacement modernWindowRegularPlacement, modernWindowCompactPlacement;
    public Vector2 modernWindowNormalizedSize = new(-1);

    /// <summary>A script has started the conversation already.</summary>
    public bool startedDialogEarly;
    public DialogWindowConfig config;
    public BaseConversation convo;
    bool hasStarted;

    protected override void Start()
    {
        EventManager.AddEventListener("end-conversation", Release);
        focalPoint.fallbacks.Add(node);
        if (actor.track.Exists()) focalPoint.fallbacks.Add(actor.track);
    }

    bool ignoresConditions => DebugManager.Debug && debugIgnoreConditions;

    public override bool IsActive => base.IsActive && (conversation != null || FindDocument() != null);

    TextAsset FindDocument()
    {
        if (conversation != null) return conversation;
        var found = ignoresConditions ? conditionalConversationList.FirstOrDefault()
            : conditionalConversationList?.Find(c => GameStateManager.CheckCondition(c.condition, true));
        return found?.conversationFile;
    }

    public override void OnActionStart()
    {
        EventManager.TriggerEvent("actor-start-conversation");
        EventManager.TriggerEvent(actorStartConversationEvent);
        convo = null;
        hasStarted = false;
        try
        {
            Prepare();
        }
        catch (Exception failure)
        {
            Log.Failure(failure, this);
        }
    }

    void Prepare()
    {
        var document = FindDocument() ?? throw new InvalidOperationException($"No conversation file provided for {name}");
        convo = DialogManager.main.Conversation(document, true, false);
        if (convo == null) return;
        config = DialogWindowConfig.GetFormatDefaults(convo.format);
        config.classic = new DialogWindowConfig.Classic
        {
            width = classicWindowWidth,
            height = classicWindowHeight,
            arrow = !classicWindowNoArrow,
            placement = classicWindowPlacement,
            locking = classicWindowLocking,
        };
        if (classicWindowManualPositioning)
        {
            config.classic.position = classicWindowPosition;
            config.classic.arrowPosition = classicWindowArrowOffset;
        }
        else config.classic.track = classicWindowTrack.OrNull() ?? Whom();
        if (modernWindowOverride)
            config.modern = new DialogWindowOptions
            {
                shiftView = modernWindowShiftView,
                regularPlacement = modernWindowRegularPlacement,
                compactPlacement = modernWindowCompactPlacement,
                normalizedSize = modernWindowNormalizedSize,
            };
        config.modern.focalPoint = focalPoint.Copy();
        config.modern.focalPoint.alsoInView = Stage.FindTagged("Player");
        convo.ConfigureWindow(config);
    }

    /// <summary>The window points at whom the player has asked: all of him, where only his head carries the sign.</summary>
    Node Whom()
    {
        var whom = focalPoint.target.OrNull() ?? focalPoint.FindFallbackTarget() ?? actor.track.OrNull() ?? node;
        for (var part = whom; part != null; part = part.Parent)
            if (part.name == "Rig") return part.Parent;
        return whom;
    }

    /// <summary>For scripts that let people talk before they stand in place.</summary>
    public void StartDialog()
    {
        hasStarted = true;
        convo.StartConversation();
    }

    public override void OnActionReady()
    {
        // Nobody will talk, so nobody will end it.
        if (!convo.Exists())
        {
            Release();
            return;
        }
        if (!startedDialogEarly) StartDialog();
        if (oneTimeOnly) actor.suppress = true;
    }

    /// <summary>A conversation that was prepared but never begun would keep everybody else silent.</summary>
    public override void OnActionEnd()
    {
        if (!hasStarted && convo.Exists()) DialogManager.main.RemoveConversation(convo);
    }

    public override float OnRelease_WaitFor(float duration)
    {
        if (GameSettings.main.epoch == Epoch.Modern && config?.modern.shiftView == true && DialogView.main.Exists())
            DialogView.main.ExitView(minDurationOrDefault, false, true);
        return minDurationOrDefault;
    }
}
