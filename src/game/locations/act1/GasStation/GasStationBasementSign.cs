namespace Clv;

/// <summary>The notice by the stairs. It matters more once somebody has mentioned a way round.</summary>
public class GasStationBasementSign : GasStationBasementActor
{
    public BoxCollider actionArea;
    public float colliderWidthAfterGamersMet = 6;

    protected override void ApplyStoryState()
    {
        base.ApplyStoryState();
        if (IsMetOrEmpty("met-gamers")) actionArea.size = actionArea.size with { X = colliderWidthAfterGamersMet };
    }
}
