namespace Clv;

/// <summary>Something that one can only look at when there is light to see it by.</summary>
public class GasStationBasementActor : StoryBehavior
{
    public Actor actor;

    protected override void Start()
    {
        base.Start();
        EventManager.AddEventListener("lamp-on", AsTheStoryStands);
        EventManager.AddEventListener("lamp-off", AsTheStoryStands);
    }

    protected override void AsTheStoryStands() => actor.suppress = GasStation.main.isDusk && !GasStationRavida.main.lampEnabled;
}
