namespace Clv;

/// <summary>Beside a hint for the camera: a picture that is too narrow for the whole place follows whoever walks there.</summary>
[Order(50)]
public class WhenWide : VexelBehavior
{
    public float aspect = 1.4f;
    CameraActorHint hint;

    bool IsWide => Devices.Display.Width >= Devices.Display.Height * aspect;

    protected override void Start()
    {
        hint = Get<CameraActorHint>();
        if (!IsWide) hint.cameraActor.SnapToTarget();
    }

    protected override void Update() => hint.enabled = IsWide;
}
