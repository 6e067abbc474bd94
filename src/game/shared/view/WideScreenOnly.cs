namespace Clv;

/// <summary>Disables a camera hint or camera trigger on its node while the screen is too narrow to show the whole location. The camera then follows the player character.</summary>
[Order(50)]
public class WideScreenOnly : VexelBehavior
{
    public float aspect = 1.4f;
    CameraActorHint hint;
    CameraTrigger view;
    Collider area;

    bool IsWide => Devices.Display.Width >= Devices.Display.Height * aspect;

    protected override void Start()
    {
        hint = Get<CameraActorHint>();
        view = Get<CameraTrigger>();
        area = Get<Collider>();
        if (hint.Exists() && !IsWide) hint.cameraActor.SnapToTarget();
    }

    protected override void Update()
    {
        if (hint.Exists()) hint.enabled = IsWide;
        if (!view.Exists() || area.enabled == IsWide) return;
        area.enabled = IsWide;
        if (!IsWide) view.control.Blend(0, view.blendTime);
    }
}
