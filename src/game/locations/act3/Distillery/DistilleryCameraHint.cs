namespace Clv;

/// <summary>Whoever stands in here is seen from another side, or from further up.</summary>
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
