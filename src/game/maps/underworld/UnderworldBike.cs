namespace Clv;

/// <summary>A motorcycle that follows the truck. It stops at some distance, on the side from which it came.</summary>
public class UnderworldBike : UnderworldVehicle
{
    /// <summary>Distances from the truck, in degrees on the ring: the motorcycle stops following below the first, comes to rest at the second, and follows again beyond the third.</summary>
    public float stoppingDistanceFromTruck, minDistanceFromTruck, maxDistanceFromTruck;
    public bool following;

    protected override void Start()
    {
        base.Start();
        EventManager.AddEventListener("truck-jump", OnTruckJump);
        EventManager.AddEventListener("truck-turn", OnTruckTurn);
    }

    protected override void Update()
    {
        base.Update();
        UpdateFollow();
    }

    protected virtual void OnTruckJump() => JumpToLocation(UnderworldTruck.main.road, UnderworldTruck.main.time + minDistanceFromTruck);

    protected virtual void OnTruckTurn()
    {
        road = UnderworldTruck.main.road;
        SetRevolution(UnderworldTruck.main.revolution);
    }

    /// <summary>Selects the revolution that is closest to the truck. The two may be on different sides of the angle at which revolutions begin.</summary>
    public override void SetRevolution(int r) => ShiftByRevolutions(MathF.Round((UnderworldTruck.main.time - time) / 360));

    protected virtual void UpdateFollow()
    {
        var leader = UnderworldTruck.main;
        float distance = GetDistanceToTruck();
        if (following)
        {
            targetTime = leader.time;
            if (distance < stoppingDistanceFromTruck)
            {
                following = false;
                targetTime += GetTruckSide() < 0 ? minDistanceFromTruck : -minDistanceFromTruck;
            }
        }
        if (distance > maxDistanceFromTruck) following = true;
    }

    protected virtual float GetDistanceToTruck() => Rotations.Angle(UnderworldTruck.main.node.Forward, node.Forward);
    protected virtual float GetTruckSide() => Vector3.Dot(UnderworldTruck.main.node.Right, node.Forward);
}
