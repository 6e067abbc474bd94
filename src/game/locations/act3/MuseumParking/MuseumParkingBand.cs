namespace Clv;

/// <summary>Plays until nobody looks.</summary>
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
        if (bandActor.Exists()) bandActor.node.Active = false;
        foreach (var member in bandMembers)
            foreach (var part in member.GetAllInChildren<Renderer>()) part.enabled = false;
    }
}
