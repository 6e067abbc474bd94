namespace Clv;

/// <summary>One possible caption: the first whose condition holds is shown.</summary>
public class ActorLabel
{
    /// <summary>None means always.</summary>
    public string condition = "";
    /// <summary>The text itself, or a variable as "${name}".</summary>
    public string text = "";
    public string tid = "";
}

/// <summary>Someone or something that offers actions to a player who stands in its volume, and runs the one that is chosen.</summary>
[Order(-65)]
public partial class Actor : VexelBehavior
{
    /// <summary>Whose action runs now, and whose ran before.</summary>
    public static Actor current, last;
    public static string playerTag = "Player", markerTag = "Marker";

    /// <summary>What the tab follows and people look at; the actor itself when there is none.</summary>
    public Node track;
    /// <summary>The actor stays where this is.</summary>
    public Node follow;
    /// <summary>Looks for somebody else than the player: one node, or whoever has a tag.</summary>
    public bool localPlayer;
    public string localPlayerTag = "";
    public Node localPlayerObject;

    public Node origin;
    public bool havePlayer;
    public ActorAction activeAction;
    /// <summary>Those that are offered, in the order of the components.</summary>
    public ActorAction[] actions = [];
    /// <summary>Look at the next frame what is offered.</summary>
    public bool markRefresh;

    bool hadPlayerPreviousFrame;
    string pendingAction;
    /// <summary>A script asked: the player need not be near.</summary>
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
        if (wasShown != (tab?.GetVisibleState() == true)) Note(wasShown ? "tab hidden" : "tab shown");
    }

    // ---- actions

    /// <summary>Runs an action, by its symbol or name, wherever the player is.</summary>
    public void Trigger(string a)
    {
        pendingAction = a;
        forceTrigger = true;
    }

    void Choose(string wanted)
    {
        var chosen = Array.Find(actions, a => a.symbol == wanted || a.action != "" && a.action == wanted);
        if (chosen == null || chosen == activeAction) return;
        // Whatever runs elsewhere gives the player back first.
        if (current.Exists() && current.activeAction.Exists()) current.activeAction.ReleaseImmediate();
        Lock(chosen);
    }

    void Lock(ActorAction action)
    {
        Log.Info($"[CLV] {TimeUtils.Elapsed()} Actor: {node.Path}");
        Note("locking action: " + pendingAction);
        current = this;
        EventManager.TriggerEvent("actor-lock");
        activeAction = action;
        tabEnabled = false;
        action.Chosen();
        Send("OnActionLock", action.symbol);
    }

    /// <summary>The action has ended and given everything back.</summary>
    public void Release()
    {
        if (!activeAction.Exists()) return;
        var action = activeAction;
        Note("releasing action: " + action.symbol);
        Send("OnActionRelease", action.symbol);
        action.Released();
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
        EventManager.TriggerEvent("actor-release");
    }

    /// <summary>Whose sign goes along with him stays while one talks to him, wherever else he has been sent.</summary>
    internal static bool KeepsTabDuringConversation(CharacterManager who) =>
        current.OrNull() is { activeAction: DialogAction } actor && actor.follow.OrNull()?.GetInParents<CharacterManager>() == who;

    /// <summary>Any of its actions, offered or not, by name or symbol.</summary>
    public new ActorAction Find(string name) => node.GetAll<ActorAction>().Find(a => a.action == name || a.symbol == name);

    public Vector3 GetPosition() => (track.OrNull() ?? node).Position;

    /// <summary>What people look at when they talk to the one whom the tab follows: his head, also where he never walks.</summary>
    public Node FindPointOfInterest()
    {
        if (track.OrNull() is not { } followed) return null;
        return followed.GetInParents<CharacterManager>() is { } walker ? walker.focus : followed.name == "Head" ? followed : followed.FindDescendant("Head");
    }

    void Note(string message) => DebugManager.Log(() => $"{name}: {message}", DebugMask.Interaction);
}
