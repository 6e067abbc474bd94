namespace Clv;

/// <summary>Turns an object against the rocking of the boat.</summary>
public class TugboatDeslope : VexelBehavior
{
    /// <summary>For objects whose rotation nothing else sets: starts from the initial rotation in each frame.</summary>
    public bool applyInitialRotation;
    Quaternion initialRotation;

    protected override void Start() => initialRotation = node.Rotation;

    protected override void LateUpdate()
    {
        if (applyInitialRotation) node.Rotation = initialRotation;
        node.Rotation = TugboatMotion.main.slopeOffset.Rotation * node.Rotation;
    }
}
