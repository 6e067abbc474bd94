namespace Clv;

/// <summary>On the main camera: shows what the rig asks for.</summary>
public class CameraDriver : VexelBehavior
{
    public CameraRig rig;
    /// <summary>Its up is the picture's; the world's when there is none.</summary>
    public Node upTransform;
    /// <summary>Waits for those on whom its views hang.</summary>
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
