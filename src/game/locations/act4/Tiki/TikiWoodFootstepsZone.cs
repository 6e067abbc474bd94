/*
 * Gathers who is in the volume through trigger callbacks, and in Update compares this with the
 * previous frame, so that footsteps are switched only on a change. PhysicsStep clears the flags
 * and OnTriggerStay sets them again for those still inside.
 */
namespace Clv;

/// <summary>Switches the characters' footsteps between wooden boards and sand.</summary>
public class TikiWoodFootstepsZone : VexelBehavior
{
    const string Wood = "wood", Sand = "sand";

    public CharacterFootsteps duvoFootsteps, raveravFootsteps;
    public bool haveDuvo, haveRaverav, haveDerado, hadDuvoLastFrame, hadRaveravLastFrame, hadDeradoLastFrame;

    protected override void PhysicsStep() => haveDuvo = haveRaverav = haveDerado = false;

    void OnTriggerStay(Collider other)
    {
        switch (other.node.name)
        {
            case "Duvo": haveDuvo = true; break;
            case "Raverav": haveRaverav = true; break;
            case "Derado": haveDerado = true; break;
        }
    }

    protected override void Update()
    {
        // On entering, true differs from false and selects wood; on leaving, sand. While both
        // flags are false nothing is called, so a character who begins outside keeps the
        // collection already set.
        if (haveDuvo != hadDuvoLastFrame) duvoFootsteps.SetFootstepCollectionByName(haveDuvo ? Wood : Sand);
        if (haveRaverav != hadRaveravLastFrame) raveravFootsteps.SetFootstepCollectionByName(haveRaverav ? Wood : Sand);
        if (haveDerado != hadDeradoLastFrame) EventManager.TriggerEvent(haveDerado ? "derado-to-wood" : "derado-to-sand");
        (hadDuvoLastFrame, hadRaveravLastFrame, hadDeradoLastFrame) = (haveDuvo, haveRaverav, haveDerado);
    }
}
