namespace Clv;

/// <summary>The truck that has broken down. It shakes only once its engine runs again.</summary>
public class BreakdownTruck : WaitingTruck
{
    public bool doRumble;

    protected override float ShakeAmplitude => doRumble ? 0.01f : 0;
}
