namespace Clv;

/// <summary>Applies the current view of a <see cref="CameraRig"/> to the camera of its node.</summary>
public class CameraDriver : VexelBehavior
{
    public CameraRig rig;
    /// <summary>Defines the camera's up direction. If not set, the world's up direction is used.</summary>
    public Node upTransform;
    /// <summary>Whether a <see cref="Cascade"/> updates this component, after the nodes that the views depend on.</summary>
    public bool cascaded;
    readonly CameraSample sample = new();

    public static CameraDriver main => Camera.Main?.Get<CameraDriver>();

    protected override void Start() => cascaded = Get<Cascade>() != null;

    protected override void LateUpdate()
    {
        if (!cascaded) Sample();
    }

    public void CascadeLateUpdate()
    {
        if (cascaded && IsActiveAndEnabled) Sample();
    }

    public void Sample()
    {
        if (!rig.Exists()) return;
        rig.Sample(sample);
        myCamera.fieldOfView = sample.fieldOfView;
        node.Position = sample.cameraPosition;
        node.LookAt(sample.focalPoint, upTransform.OrNull()?.Up ?? Axis.Up);
    }
}
