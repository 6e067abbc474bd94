namespace Clv;

/// <summary>The tugboat, which is too tall for this, waits outside and rocks.</summary>
public class ExchangeTugboat : VexelBehavior
{
    public Node wobbleTransform, inverseWobbleTransform;
    public Vector3 wobbleSpeed, wobbleAmplitude;

    protected override void Update()
    {
        var (speed, time) = (wobbleSpeed, Clock.Time);
        wobbleTransform.LocalEuler = wobbleAmplitude * new Vector3(MathF.Sin(time * speed.X), MathF.Sin(time * speed.Y), MathF.Cos(time * speed.Z));
        if (inverseWobbleTransform.Exists()) inverseWobbleTransform.LocalRotation = Quaternion.Inverse(wobbleTransform.LocalRotation);
    }
}
