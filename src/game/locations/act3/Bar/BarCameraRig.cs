namespace Clv;

/// <summary>Swings the stage view during the song, and zooms in as the ceiling lifts. On the camera's node it has to come after <see cref="CameraDriver"/>, because it adds a tilt to the driver's rotation.</summary>
public class BarCameraRig : VexelBehavior
{
    /// <summary>Acceleration of <see cref="pivotMultiplier"/>, per second squared.</summary>
    const float Acceleration = 0.1f;
    /// <summary>Largest change of <see cref="pivotMultiplier"/> per second.</summary>
    const float TopSpeed = 0.1f;

    [Singleton] public static BarCameraRig main;

    /// <summary>Swings per second, and the largest angle of a swing in degrees.</summary>
    public float pivotSpeed = 0.03f, pivotAmount = 5;
    public bool pivotEnabled;
    public float pivotTime, pivotMultiplier;
    float pivotMultiplierVelocity;
    CameraControl stageControl;

    protected override void Start()
    {
        stageControl = CameraRig.main.controls["Stage"];
        EventManager.AddEventListener("start-pivot", OnPivotStart);
        EventManager.AddEventListener("stop-pivot", OnPivotStop);
    }

    void OnPivotStart()
    {
        pivotTime = 0;
        pivotEnabled = true;
    }

    void OnPivotStop() => pivotEnabled = false;

    public void BlendToStage() => CameraRig.main.Blend("Stage", 1);
    public void BlendFromStage() => CameraRig.main.Blend("Stage", 0);

    protected override void Update()
    {
        pivotTime += Clock.Delta;
        pivotMultiplier = Maths.AccelerateTowards(pivotMultiplier, pivotEnabled ? 1 : 0, ref pivotMultiplierVelocity, Acceleration, TopSpeed);
        float ceilingTime = BarCeiling.main.time;
        stageControl.fieldOfView = Lerp.EaseInOut(10, 8.5f, ceilingTime, 0.25f, 0.75f);
        stageControl.node.Parent.LocalRotation = Rotations.FromEuler(0, pivotMultiplier * pivotAmount * MathF.Sin(MathF.Tau * pivotTime * pivotSpeed), 0);
    }

    /// <summary>Tilts the camera 4 degrees above the target of the view, and up to 5 degrees as the ceiling lifts.</summary>
    public void CascadeLateUpdate() => node.LocalRotation *= Rotations.FromEuler(Lerp.EaseInOut(-4, -5, BarCeiling.main.time), 0, 0);
}
