namespace Clv;

/// <summary>Can only be seen, and spoken to, by lamplight.</summary>
public class GasStationBasementActor : VexelBehavior
{
    protected Actor actor;

    protected override void Create()
    {
        actor = Get<Actor>();
        EventManager.AddEventListener("lamp-on", () => actor.suppress = false);
        EventManager.AddEventListener("lamp-off", () => actor.suppress = true);
    }
}
