namespace Clv;

/// <summary>Gives the action that leads into the house a higher priority when the Weaver goes.</summary>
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
