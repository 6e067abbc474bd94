namespace Clv;

/// <summary>Once nobody sits outside any more, the house comes first.</summary>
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
