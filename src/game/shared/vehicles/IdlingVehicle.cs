namespace Clv;

/// <summary>A vehicle that stands and trembles with its engine running.</summary>
public abstract class IdlingVehicle : VexelBehavior
{
    public Node body;
    readonly Noise1 noise1 = Waves.CreateTriangle();

    protected virtual float ShakeAmplitude => 0.008f;

    protected override void LateUpdate() => body.LocalPosition = noise1.GetIdlingShake(ShakeAmplitude) * Axis.Up;
}
