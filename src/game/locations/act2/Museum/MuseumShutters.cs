namespace Clv;

/// <summary>At every flash somebody closes them, and opens them again so as to have them ready for the next.</summary>
public class MuseumShutters : VexelBehavior
{
    /// <summary>Seconds for which they stay closed.</summary>
    public float closed = 5;
    Switchable shutters;

    protected override void Start()
    {
        shutters = Get<Switchable>();
        EventManager.AddEventListener("lightning", Close);
    }

    void Close()
    {
        if (!node.ActiveInScene) return;
        StopCoroutines();
        shutters.On();
        StartCoroutine(TimeUtils.Delay(shutters.Off, closed));
    }
}
