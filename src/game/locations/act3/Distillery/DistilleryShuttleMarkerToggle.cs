namespace Clv;

/// <summary>Whoever stands in here may walk on other ground than everybody else.</summary>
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

    void Toggle(bool inside)
    {
        foreach (var trigger in enabledTriggers) trigger.node.Active = inside;
        foreach (var trigger in disabledTriggers) trigger.node.Active = !inside;
    }
}
