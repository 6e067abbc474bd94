namespace Clv;

/// <summary>A possible text on the tab. The first one whose condition is met is used.</summary>
public class ActorLabel
{
    /// <summary>Always met if empty.</summary>
    public string condition = "";
    /// <summary>The text itself, or a variable such as "${name}".</summary>
    public string text = "";
    public string tid = "";
}

/// <summary>Offers actions while the player character is in its volume, and runs the selected one.</summary>
[Order(-65)]
public partial class Actor : VexelBehavior
{
    /// <summary>The actor whose action is running, and the previous one.</summary>
    public static Actor current, last;
    public static string playerTag = "Player", markerTag = "Marker";

    /// <summary>The character or object that offers the actions: the tab follows it, and the player character turns towards it. If not set, the actor itself is used.</summary>
    public Node track;
    /// <summary>The actor moves along with this node. A character there stands still during conversations.</summary>
    public Node follow;
    /// <summary>Reacts to other characters instead of the player character: to a certain node, or to all with a certain tag.</summary>
    public bool localPlayer;
    public string localPlayerTag = "";
    public Node localPlayerObject;

    public Node origin;
    public bool havePlayer;
    public ActorAction activeAction;
    /// <summary>The available actions, in the order of their components.</summary>
    public ActorAction[] actions = [];
    /// <summary>Updates the available actions in the next <see cref="Update"/>.</summary>
    public bool markRefresh;

    bool hadPlayerPreviousFrame;
    string pendingAction;
    /// <summary>Whether <see cref="Trigger"/> has requested the action, so that the player character need not be in the actor's volume.</summary>
    bool forceTrigger;
    bool deactivated;

    protected override void Create()
    {
        playerTag = "Player";
        markerTag = "Marker";
        origin = new Node("Origin", node);
    }

    protected override void OnEnabled()
    {
        deactivated = false;
        if (myCollider != null) myCollider.enabled = true;
        markRefresh = true;
        ActorManager.main.OrNull()?.AddActor(this);
    }

    protected override void OnDisabled()
    {
        deactivated = true;
        DestroyTab();
        if (current == this && activeAction.Exists()) activeAction.ReleaseImmediate();
        if (myCollider != null) myCollider.enabled = false;
        ActorManager.main.OrNull()?.RemoveActor(this);
    }

    protected override void PhysicsStep() => havePlayer = false;

    void OnTriggerStay(Collider other)
    {
        if (enabled && other.node.tag != markerTag && IsPlayer(other.node)) havePlayer = true;
    }

    bool IsPlayer(Node visitor)
    {
        if (!localPlayer) return visitor.tag == playerTag;
        return visitor == localPlayerObject || localPlayerTag != "" && visitor.tag == localPlayerTag;
    }

    protected override void Update()
    {
        bool wasShown = tab?.GetVisibleState() == true;
        if (follow.Exists()) node.Position = follow.Position;
        if (havePlayer != hadPlayerPreviousFrame)
        {
            markRefresh = true;
            delayTime = 0;
        }
        if (markRefresh)
        {
            SetActions();
            tabEnabled = haveTab && havePlayer && !activeAction.Exists();
        }
        if (pendingAction != null && (havePlayer || forceTrigger)) Choose(pendingAction);
        if (haveTab) UpdateTab();
        if (!havePlayer && haveTab && !tab.GetVisibleState()) DestroyTab();

        pendingAction = null;
        markRefresh = false;
        hadPlayerPreviousFrame = havePlayer;
        if (wasShown != (tab?.GetVisibleState() == true)) DebugLog(wasShown ? "tab hidden" : "tab shown");
    }

    // ---- actions

    /// <summary>Runs an action by its symbol or name, wherever the player character is.</summary>
    public void Trigger(string a)
    {
        pendingAction = a;
        forceTrigger = true;
    }

    void Choose(string nameOrSymbol)
    {
        var chosenAction = Array.Find(actions, a => a.symbol == nameOrSymbol || a.action != "" && a.action == nameOrSymbol);
        if (chosenAction == null || chosenAction == activeAction) return;
        // An action that is still running must release the player character first.
        if (current.Exists() && current.activeAction.Exists()) current.activeAction.ReleaseImmediate();
        Lock(chosenAction);
    }

    void Lock(ActorAction action)
    {
        Log.Info($"[CLV] {TimeUtils.Elapsed()} Actor: {node.Path}");
        DebugLog("locking action: " + pendingAction);
        current = this;
        EventManager.TriggerEventSafely("actor-lock");
        activeAction = action;
        tabEnabled = false;
        action.Activate();
        Send("OnActionLock", action.symbol);
    }

    /// <summary>Called when the action has ended, or to end it at once.</summary>
    public void Release()
    {
        if (!activeAction.Exists()) return;
        var action = activeAction;
        DebugLog("releasing action: " + action.symbol);
        Send("OnActionRelease", action.symbol);
        action.Deactivate();
        activeAction = null;
        if (current == this)
        {
            last = this;
            current = null;
        }
        if (!deactivated)
        {
            SetActions();
            tabEnabled |= haveTab && havePlayer;
        }
        markRefresh = true;
        forceTrigger = false;
        EventManager.TriggerEventSafely("actor-release");
    }

    /// <summary>Whether the current conversation is with an actor that follows this character. The character must then stay, even if it has been sent somewhere.</summary>
    internal static bool MustStayForConversation(CharacterManager character) =>
        current.OrNull() is { activeAction: DialogAction } actor && actor.follow.OrNull()?.GetInParents<CharacterManager>() == character;

    /// <summary>Finds an action by its name or symbol, even if it is not available.</summary>
    public new ActorAction Find(string name) => node.GetAll<ActorAction>().Find(a => a.action == name || a.symbol == name);

    public Vector3 GetPosition() => (track.OrNull() ?? node).Position;

    /// <summary>Returns what the player character looks at by default during an action with the tracked character: its <see cref="CharacterManager.focus"/> or, if it has no manager, its head.</summary>
    public Node FindPointOfInterest()
    {
        if (track.OrNull() is not { } followed) return null;
        return followed.GetInParents<CharacterManager>() is { } character ? character.focus : followed.name == "Head" ? followed : followed.FindDescendant("Head");
    }

    void DebugLog(string message) => DebugManager.Log(() => $"{name}: {message}", DebugMask.Interaction);
}
