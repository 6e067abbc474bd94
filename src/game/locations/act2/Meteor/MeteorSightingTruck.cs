namespace Clv;

/// <summary>The truck on rough ground, where it shakes more than usual.</summary>
public class MeteorSightingTruck : WaitingTruck
{
    protected override float ShakeAmplitude => 0.01f;
}
