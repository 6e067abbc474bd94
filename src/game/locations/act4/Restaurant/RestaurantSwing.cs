namespace Clv;

/// <summary>Rocks an object that hangs in the house.</summary>
public class RestaurantSwing : VexelBehavior
{
    public float wobbleSpeed = 1.6f, wobbleAmplitude = 6;
    /// <summary>Smoothing time of the decay, in seconds.</summary>
    public float motionDecay = 3;
    public RestaurantSwingAmplitude swingAmplitude;

    protected override void Update()
    {
        swingAmplitude.Step(motionDecay);
        var (sin, cos) = MathF.SinCos(Clock.Time * wobbleSpeed);
        node.LocalEuler = new Vector3(2 * sin, cos, 0) * (wobbleAmplitude * swingAmplitude.motionDamped);
    }
}
