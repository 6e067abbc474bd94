namespace Clv;

/// <summary>Suppresses an actor while it is too dark to see it.</summary>
public class GasStationBasementActor : StoryBehavior
{
    public Actor actor;

    protected override void Start()
    {
        base.Start();
        EventManager.AddEventListener("lamp-on", ApplyStoryState);
        EventManager.AddEventListener("lamp-off", ApplyStoryState);
    }

    protected override void ApplyStoryState() => actor.suppress = GasStation.main.isDusk && !GasStationRavida.main.lampEnabled;
}
