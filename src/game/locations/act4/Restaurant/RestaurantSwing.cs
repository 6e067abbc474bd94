namespace Clv;

/// <summary>Hangs in the house, and rocks with it.</summary>
public class RestaurantSwing : VexelBehavior
{
    public float wobbleSpeed = 1.6f, wobbleAmplitude = 6;
    /// <summary>Seconds.</summary>
    public float motionDecay = 3;
    public RestaurantGust unrest;

    protected override void Update()
    {
        unrest.Step(motionDecay);
        var (sin, cos) = MathF.SinCos(Clock.Time * wobbleSpeed);
        node.LocalEuler = new Vector3(2 * sin, cos, 0) * (wobbleAmplitude * unrest.motionDamped);
    }
}
