namespace Clv;

/// <summary>The notice by the stairs. It gets a larger volume after the conversation with the gamers, because it is more important from then on.</summary>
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
