namespace Clv;

/// <summary>The area where the visitors wait for Vidizazov. When he leaves it, they follow him.</summary>
public class DistilleryVisitors : VexelBehavior
{
    public CharacterManager ravida, raverav, vidizazov;

    protected override void Start()
    {
        EventManager.AddEventListener("end-of-tour-conversation", Deactivate);
        EventManager.AddEventListener("pre-ending", Deactivate);
        if (GameStateManager.CheckCondition("distillery-tour-completed", false)) Deactivate();
    }

    void Deactivate() => node.IsActive = false;

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag != "Player" || !node.IsActive) return;
        ravida.Follow(raverav);
        raverav.Follow(vidizazov);
        Deactivate();
        EventManager.TriggerEvent("visitors-collected");
    }
}
