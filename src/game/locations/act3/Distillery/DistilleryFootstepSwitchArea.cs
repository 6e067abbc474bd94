namespace Clv;

/// <summary>Changes the footsteps of Ravida and Raverav in this volume from tiles to gravel.</summary>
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
