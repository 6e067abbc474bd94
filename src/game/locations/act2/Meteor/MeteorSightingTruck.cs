namespace Clv;

/// <summary>Stands on rougher ground than elsewhere.</summary>
public class MeteorSightingTruck : WaitingTruck
{
    protected override float Shake => 0.01f;
}
