namespace Clv;

/// <summary>The notice by the stairs. It matters more once somebody has mentioned a way round.</summary>
public class GasStationBasementSign : GasStationBasementActor
{
    public float colliderWidthAfterGamersMet = 6;

    protected override void Start() => EventManager.AddEventListener("met-gamers", () =>
    {
        var box = Get<BoxCollider>();
        box.size = box.size with { X = colliderWidthAfterGamersMet };
    });
}
