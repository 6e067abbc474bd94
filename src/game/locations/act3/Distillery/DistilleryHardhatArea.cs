/*
 * Once "enter-personnel-storage" has armed it, Update waits until all three flags are set
 * together; physics steps clear them and trigger contacts renew them, so a character who has left
 * again does not count.
 */
namespace Clv;

/// <summary>Raises an event when all three characters have arrived in the storage.</summary>
public class DistilleryHardhatArea : VexelBehavior
{
    public bool haveRavida, haveRaverav, haveVidizazov, waitingForCharacters;

    protected override void Start() => EventManager.AddEventListener("enter-personnel-storage", () => waitingForCharacters = true);

    protected override void PhysicsStep() => haveRavida = haveRaverav = haveVidizazov = false;

    void OnTriggerStay(Collider other)
    {
        switch (other.node.name)
        {
            case "Ravida": haveRavida = true; break;
            case "Raverav": haveRaverav = true; break;
            case "Vidizazov": haveVidizazov = true; break;
        }
    }

    protected override void Update()
    {
        if (!waitingForCharacters || !haveRavida || !haveRaverav || !haveVidizazov) return;
        // Disarmed before the event, so a listener could arm it again.
        waitingForCharacters = false;
        EventManager.TriggerEvent("storage-has-all-characters");
    }
}
