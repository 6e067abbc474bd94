/*
 * Physics steps clear the two presence flags and trigger contacts set them again, so Update can
 * compare them with the previous frame and act only when a character has entered or left.
 */
namespace Clv;

/// <summary>Changes Raverav's footsteps in this volume from tiles to gravel. For Ravida, it only raises events.</summary>
public class DistilleryFootstepSwitchArea : VexelBehavior
{
    public CharacterFootsteps raveravFootsteps;
    public bool haveRavida, hadRavidaPreviousFrame, haveRaverav, hadRaveravPreviousFrame;

    protected override void PhysicsStep() => haveRavida = haveRaverav = false;

    void OnTriggerStay(Collider other)
    {
        haveRavida |= other.node.name == "Ravida";
        haveRaverav |= other.node.name == "Raverav";
    }

    protected override void Update()
    {
        if (haveRaverav != hadRaveravPreviousFrame) raveravFootsteps.SetFootstepCollectionByName(haveRaverav ? "gravel" : "tile");
        if (haveRavida != hadRavidaPreviousFrame) EventManager.TriggerEvent(haveRavida ? "ravida-to-gravel" : "ravida-to-tile");
        (hadRavidaPreviousFrame, hadRaveravPreviousFrame) = (haveRavida, haveRaverav);
    }
}
