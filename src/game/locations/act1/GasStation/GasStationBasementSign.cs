namespace Clv;

/// <summary>The notice by the stairs. It matters more once somebody has mentioned a way round.</summary>
public class GasStationBasementSign : GasStationBasementActor
{
    public BoxCollider reach;
    public float colliderWidthAfterGamersMet = 6;

    protected override void AsTheStoryStands()
    {
        base.AsTheStoryStands();
        if (Allows("met-gamers")) reach.size = reach.size with { X = colliderWidthAfterGamersMet };
    }
}
