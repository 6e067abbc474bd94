namespace Clv;

public class ConditionalConversation
{
    public string condition = "";
    public TextAsset conversationFile;
}

/// <summary>Starts a conversation. The action ends with it.</summary>
public class DialogAction : ActorAction
{
    public TextAsset conversation;
    /// <summary>Used if <see cref="conversation"/> is not set: the first one whose condition is met.</summary>
    public List<ConditionalConversation> conditionalConversationList = [];
    /// <summary>What the dialog window leaves visible.</summary>
    public FocalPoint focalPoint = new();
    /// <summary>Hides the actor's tab afterwards.</summary>
    public bool oneTimeOnly;
    public string actorStartConversationEvent = "";

    public bool classicWindowNoArrow;
    /// <summary>In columns and lines; -1 depends on the screen.</summary>
    public int classicWindowWidth = -1, classicWindowHeight = -1;
    public TextWindow.Placement classicWindowPlacement;
    public TextWindow.Locking classicWindowLocking;
    /// <summary>Uses <see cref="classicWindowPosition"/> instead of looking for a free area.</summary>
    public bool classicWindowManualPositioning;
    public Node classicWindowTrack;
    /// <summary>As a fraction of the screen, from the lower left corner.</summary>
    public Vector2 classicWindowPosition;
    /// <summary>Position of the arrow with manual positioning: -1 is left, 1 is right.</summary>
    public float classicWindowArrowOffset;

    /// <summary>Uses the following settings instead of those for the conversation's format.</summary>
    public bool modernWindowOverride;
    public bool modernWindowShiftView = true;
    public DialogWindowPlacement modernWindowRegularPlacement, modernWindowCompactPlacement;
    public Vector2 modernWindowNormalizedSize = new(-1);

    /// <summary>If set, <see cref="OnActionReady"/> does not start the conversation.</summary>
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
        EventManager.TriggerEventSafely("actor-start-conversation");
        EventManager.TriggerEventSafely(actorStartConversationEvent);
        convo = null;
        hasStarted = false;
        try
        {
            PrepareConversation();
        }
        catch (Exception failure)
        {
            Log.Failure(failure, this);
        }
    }

    void PrepareConversation()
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
        else config.classic.track = classicWindowTrack.OrNull() ?? GetWindowTarget();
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

    /// <summary>The Classic dialog window points to the whole character, even if the tab only follows the head.</summary>
    Node GetWindowTarget()
    {
        var target = focalPoint.target.OrNull() ?? focalPoint.FindFallbackTarget() ?? actor.track.OrNull() ?? node;
        for (var ancestor = target; ancestor != null; ancestor = ancestor.Parent)
            if (ancestor.name == "Rig") return ancestor.Parent;
        return target;
    }

    public void StartDialog()
    {
        hasStarted = true;
        convo.StartConversation();
    }

    public override void OnActionReady()
    {
        // Without a conversation, nothing else would end the action.
        if (!convo.Exists())
        {
            Release();
            return;
        }
        if (!startedDialogEarly) StartDialog();
        if (oneTimeOnly) actor.suppress = true;
    }

    /// <summary>A conversation that was prepared but never started would block all others.</summary>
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
