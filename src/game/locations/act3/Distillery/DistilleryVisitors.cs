namespace Clv;

/// <summary>The area where the visitors wait for Vidizazov. When he leaves it, they follow him.</summary>
public class DistilleryVisitors : VexelBehavior
{
    public CharacterManager ravida, raverav, vidizazov;

    protected override void Start()
    {
        EventManager.AddEventListener("end-of-tour-conversation", Close);
        EventManager.AddEventListener("pre-ending", Close);
        if (GameStateManager.CheckCondition("distillery-tour-completed", false)) Close();
    }

    void Close() => node.Active = false;

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag != "Player" || !node.Active) return;
        ravida.Follow(raverav);
        raverav.Follow(vidizazov);
        Close();
        EventManager.TriggerEvent("visitors-collected");
    }
}
