namespace Clv;

/// <summary>Guarantees a camera a minimum horizontal field of view. In a narrow window, it also shows more above and below.</summary>
[Order(40)]
public class MinimumHorizontalFieldOfView : VexelBehavior
{
    /// <summary>Minimum horizontal field of view.</summary>
    public float degrees;
    float defaultFieldOfView;
    bool isDriven;

    protected override void Start()
    {
        defaultFieldOfView = myCamera.fieldOfView;
        isDriven = Get<CameraDriver>() != null;
    }

    protected override void LateUpdate()
    {
        float currentFieldOfView = isDriven ? myCamera.fieldOfView : defaultFieldOfView;
        float aspect = Devices.Display.Width / (float)Devices.Display.Height;
        float requiredFieldOfView = 2 * MathF.Atan(MathF.Tan(degrees / 2 * Rotations.ToRadians) / aspect) / Rotations.ToRadians;
        myCamera.fieldOfView = MathF.Max(currentFieldOfView, requiredFieldOfView);
    }
}
