namespace Clv;

/// <summary>Guarantees a camera a minimum horizontal field of view. In a narrow window, it also shows more above and below.</summary>
[Order(40)]
public class MinimumHorizontalFieldOfView : VexelBehavior
{
    /// <summary>Minimum horizontal field of view.</summary>
    public float degrees;
    float usual;
    bool isDriven;

    protected override void Start()
    {
        usual = myCamera.fieldOfView;
        isDriven = Get<CameraDriver>() != null;
    }

    protected override void LateUpdate()
    {
        float wanted = isDriven ? myCamera.fieldOfView : usual;
        float aspect = Devices.Display.Width / (float)Devices.Display.Height;
        float whole = 2 * MathF.Atan(MathF.Tan(degrees / 2 * Rotations.ToRadians) / aspect) / Rotations.ToRadians;
        myCamera.fieldOfView = MathF.Max(wanted, whole);
    }
}
