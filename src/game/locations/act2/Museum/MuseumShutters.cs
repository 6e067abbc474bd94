namespace Clv;

/// <summary>Shutters that the event "lightning" closes for a while.</summary>
public class MuseumShutters : VexelBehavior
{
    /// <summary>Seconds until the shutters open again.</summary>
    public float closedDuration = 5;
    Switchable shutters;

    protected override void Start()
    {
        shutters = Get<Switchable>();
        EventManager.AddEventListener("lightning", Close);
    }

    void Close()
    {
        if (!node.IsActiveInScene) return;
        StopCoroutines();
        shutters.On();
        StartCoroutine(TimeUtils.Delay(shutters.Off, closedDuration));
    }
}
