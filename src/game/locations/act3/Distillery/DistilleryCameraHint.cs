namespace Clv;

/// <summary>Turns or raises the camera while the player is in this volume.</summary>
public class DistilleryCameraHint : PresenceVolume
{
    public bool usePivot, useHeight;
    public float pivotOffset, heightOffset;

    protected override void PhysicsStep()
    {
        var views = DistilleryCameraRig.main;
        if (havePlayer) views.hint = this;
        else if (views.hint == this) views.hint = null;
        base.PhysicsStep();
    }
}
