namespace Clv;

/// <summary>A truck that shakes a little more than usual.</summary>
public class MeteorSightingTruck : WaitingTruck
{
    protected override float ShakeAmplitude => 0.01f;
}
