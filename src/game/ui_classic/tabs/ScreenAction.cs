namespace Clv;

/// <summary>An action symbol on the screen that belongs to the location. Pressing it sends "OnActionSelected" to its node. By default it is hidden while the player is busy, such as in a conversation.</summary>
public class ScreenAction : SymbolButton, IPrioritized
{
    const float FadeAcceleration = 84;

    /// <summary>Whether all screen actions are hidden.</summary>
    public static bool suppressAll;

    public string symbol = "Alert";
    public float priority { get; set; }
    /// <summary>Checked once, at the start. If it is not met, the action stays hidden.</summary>
    public string condition = "";
    public bool hideDuringDialog = true, hideDuringCursorLock = true, hideDuringCurrentActor = true, hideDuringMarkerLock = true, hideDuringSuppressedActors = true;
    public bool useSpecialButtonToTriggerAction = true;
    public bool suppress;
    public float fade = 1;
    float fade_v;
    bool _visible = true, visibleConditionTrue, isCounted;

    protected override float Priority => priority;

    static bool IsConversationRunning => DialogManager.main.OrNull()?.dialogRunning == true;

    public bool visible => _visible && visibleConditionTrue && !suppress && !suppressAll
        && !(hideDuringDialog && IsConversationRunning)
        && !(hideDuringCursorLock && Pointer.locked)
        && !(hideDuringMarkerLock && Marker.main.Exists() && Marker.main.locked)
        && !(hideDuringCurrentActor && Actor.current.Exists())
        && !(hideDuringSuppressedActors && Actor.suppressAll);

    public override string ToString() => name;
    public virtual void Show() => _visible = true;
    public virtual void Hide() => _visible = false;

    protected override void Create()
    {
        base.Create();
        node.Position = node.Position with { Z = Depth };
    }

    protected override void Start() => visibleConditionTrue = GameStateManager.CheckCondition(condition, true);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        UpdateLayerCount(false);
    }

    protected override void Update()
    {
        if (useSpecialButtonToTriggerAction && !Gamepad.locked && Gamepad.actions.Special.WasPressed && !GameStateManager.paused && !IsConversationRunning && visible) Action();
        SetSymbol(symbol);
        fade = Maths.AccelerateTowards(fade, visible ? 1 : 0, ref fade_v, FadeAcceleration);
        UpdateLayerCount(fade > 0);
        Refresh(fade, fade == 1, visible);
    }

    /// <summary>Counts the action on the overlay layer while it is visible.</summary>
    void UpdateLayerCount(bool isShown)
    {
        if (isShown == isCounted) return;
        isCounted = isShown;
        if (isShown) Layer.Increment(Layer.Overlay);
        else Layer.Decrement(Layer.Overlay);
    }

    public override void Action()
    {
        FlashHint();
        Send("OnActionSelected");
    }
}
