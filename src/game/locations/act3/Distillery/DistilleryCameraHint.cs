namespace Clv;

/// <summary>Turns the camera, or makes it look higher, while the player character is in this volume.</summary>
public class DistilleryCameraHint : PresenceVolume
{
    public bool usePivot, useHeight;
    public float pivotOffset, heightOffset;

    protected override void PhysicsStep()
    {
        var cameraRig = DistilleryCameraRig.main;
        if (havePlayer) cameraRig.hint = this;
        else if (cameraRig.hint == this) cameraRig.hint = null;
        base.PhysicsStep();
    }
}
