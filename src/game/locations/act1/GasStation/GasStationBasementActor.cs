namespace Clv;

/// <summary>Something that one can only look at when there is light to see it by.</summary>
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
