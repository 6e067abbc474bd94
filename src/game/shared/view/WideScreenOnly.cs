namespace Clv;

/// <summary>Disables a camera hint or camera trigger on its node while the screen is too narrow for its view.</summary>
[Order(50)]
public class WideScreenOnly : VexelBehavior
{
    /// <summary>Ratio of width to height from which the screen is wide enough.</summary>
    public float minAspect = 1.4f;
    CameraActorHint cameraHint;
    CameraTrigger cameraTrigger;
    Collider area;

    bool IsWide => Devices.Display.Width >= Devices.Display.Height * minAspect;

    protected override void Start()
    {
        cameraHint = Get<CameraActorHint>();
        cameraTrigger = Get<CameraTrigger>();
        area = Get<Collider>();
        if (cameraHint.Exists() && !IsWide) cameraHint.cameraActor.SnapToTarget();
    }

    protected override void Update()
    {
        if (cameraHint.Exists()) cameraHint.enabled = IsWide;
        if (!cameraTrigger.Exists() || area.enabled == IsWide) return;
        area.enabled = IsWide;
        if (!IsWide) cameraTrigger.control.Blend(0, cameraTrigger.blendTime);
    }
}
