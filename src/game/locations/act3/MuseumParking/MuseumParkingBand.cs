namespace Clv;

/// <summary>Removes the band when it leaves the view or the scene starts, once the player has met the visitors.</summary>
public class MuseumParkingBand : VexelBehavior
{
    public Actor bandActor;
    public Node[] bandMembers = [];
    public bool bandDisappeared;

    protected override void Start() => OnInvisible();

    void OnInvisible()
    {
        if (bandDisappeared || !GameStateManager.CheckCondition("museum-parking-met-visitors", false)) return;
        bandDisappeared = true;
        GameStateManager.SetGameVar("temp:band-gone", "true");
        if (bandActor.Exists()) bandActor.node.IsActive = false;
        foreach (var member in bandMembers)
            foreach (var renderer in member.GetAllInChildren<Renderer>()) renderer.enabled = false;
    }
}
