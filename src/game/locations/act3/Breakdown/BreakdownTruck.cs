namespace Clv;

/// <summary>Has stopped. It only trembles once somebody has talked it round.</summary>
public class BreakdownTruck : WaitingTruck
{
    public bool doRumble;

    protected override float Shake => doRumble ? 0.01f : 0;
}
