namespace Clv;

/// <summary>On the camera, behind its driver: looks at the stage while somebody sings, ever more closely, and sways with the waltz.</summary>
public class BarCameraRig : VexelBehavior
{
    const float Acceleration = 0.1f, TopSpeed = 0.1f;

    [Singleton] public static BarCameraRig main;

    /// <summary>Sways a second, and how far in degrees.</summary>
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
        float c = BarCeiling.main.time;
        stageControl.fieldOfView = Lerp.EaseInOut(10, 8.5f, c, 0.25f, 0.75f);
        stageControl.node.Parent.LocalRotation = Rotations.FromEuler(0, pivotMultiplier * pivotAmount * MathF.Sin(MathF.Tau * pivotTime * pivotSpeed), 0);
    }

    /// <summary>A little above what the views look at, and more so when there is something to see up there.</summary>
    public void CascadeLateUpdate() => node.LocalRotation *= Rotations.FromEuler(Lerp.EaseInOut(-4, -5, BarCeiling.main.time), 0, 0);
}
