namespace Clv;

/// <summary>The visible model of a vehicle, which faces the direction of travel.</summary>
public class UnderworldVehicleModel : VexelBehavior
{
    /// <summary>In degrees per second.</summary>
    const float RotationSpeed = 150;
    /// <summary>The model keeps its direction below this speed, in degrees on the ring per second.</summary>
    const float MinSpeed = 0.5f;

    UnderworldVehicle vehicle;
    float heading;

    protected override void Start() => vehicle = node.GetInParents<UnderworldVehicle>();

    protected override void LateUpdate()
    {
        float velocity = vehicle.timeVelocity;
        if (MathF.Abs(velocity) > MinSpeed) heading = Motion.MoveTowards(heading, velocity < 0 ? 180 : 0, RotationSpeed * Clock.Delta);
        node.LocalEuler = new Vector3(0, heading, 0);
    }
}
