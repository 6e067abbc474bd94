namespace Clv;

/// <summary>Changes the ground that the player can press while the player character is in this volume.</summary>
public class DistilleryShuttleMarkerToggle : PresenceVolume
{
    public MarkerTrigger[] enabledTriggers = [], disabledTriggers = [];
    public bool lastHavePlayer;

    protected override void Start() => Toggle(false);

    protected override void LateUpdate()
    {
        if (havePlayer != lastHavePlayer) Toggle(havePlayer);
        lastHavePlayer = havePlayer;
    }

    void Toggle(bool isInside)
    {
        foreach (var trigger in enabledTriggers) trigger.node.IsActive = isInside;
        foreach (var trigger in disabledTriggers) trigger.node.IsActive = !isInside;
    }
}
