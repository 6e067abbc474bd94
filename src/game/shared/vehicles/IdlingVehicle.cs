namespace Clv;

/// <summary>Stands with its engine running, and trembles.</summary>
public abstract class IdlingVehicle : VexelBehavior
{
    public Node body;
    readonly Noise1 noise1 = Waves.Triangle();

    protected virtual float Shake => 0.008f;

    protected override void LateUpdate() => body.LocalPosition = noise1.IdlingShake(Shake) * Axis.Up;
}
