namespace Clv;

/// <summary>Once the Weaver has gone, the house has the highest priority.</summary>
public class VorozedFarmActionPriority : VexelBehavior
{
    public Actor outsideActor;
    VorozedFarmHouseAction houseAction;

    protected override void Create() => houseAction = outsideActor.Get<VorozedFarmHouseAction>();

    protected override void Start() => EventManager.AddEventListener("vorozed-farm-weaver-gone", () =>
    {
        houseAction.priority = 10;
        outsideActor.UpdatePriorities();
    });
}
