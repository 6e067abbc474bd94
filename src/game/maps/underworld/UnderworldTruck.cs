namespace Clv;

/// <summary>The truck on the ring road, with its lights.</summary>
public class UnderworldTruck : UnderworldVehicle
{
    [Singleton] public static UnderworldTruck main;
    public Light truckLight, auxTruckLight;
    /// <summary>Its colliders trigger sections and symbols. It stays at the level of the ring, whatever the depth of the road is.</summary>
    public Node colliderObject;
    public float lightIntensity = 1.5f, lightIntensityTarget = 1.5f;

    protected override void Update()
    {
        base.Update();
        UpdateCollider();
        UpdateLighting();
        UpdateShaders();
        DebugUtils.Set("truck-road", road);
        DebugUtils.Set("truck-rev", revolution);
        DebugUtils.Set("truck-time", FormattableString.Invariant($"{time:0.0} ({360 * UnderworldTunnel.ToRingFraction(time):0.0})"));
    }

    /// <summary>Drives on by this angle, in the direction of the ring that is closer to <paramref name="towards"/>.</summary>
    public void Drive(float degrees, Vector3 towards) =>
        targetTime = Vector3.Dot(towards, node.Right) < 0 ? time + degrees : time - degrees;

    /// <summary>Lets the truck roll out, over the distance that it would drive in a second.</summary>
    public void Coast() => targetTime = time + timeVelocity;

    public override void JumpToLocation(int r, float t)
    {
        base.JumpToLocation(r, t);
        UpdatePosition();
        UpdateCollider();
        // Switching the colliders off and on makes the truck arrive again, even at the same position of another revolution.
        foreach (var collider in colliderObject.GetAll<Collider>()) (collider.enabled, collider.enabled) = (false, true);
        EventManager.TriggerEvent("truck-jump");
    }

    protected virtual void UpdateCollider() => colliderObject.Position = truck.Position with { Y = 0 };

    protected virtual void UpdateLighting()
    {
        lightIntensity = Motion.MoveTowards(lightIntensity, lightIntensityTarget, 2 * Clock.Delta);
        truckLight.intensity = auxTruckLight.intensity = lightIntensity;
    }

    /// <summary>Passes the truck's current and delayed position to the shaders.</summary>
    protected virtual void UpdateShaders()
    {
        node.Rotation = UnderworldTunnel.GetHeading(timeDelayed);
        Material.Global.Set("_UnderworldTruckPositionDelayed", new Vector4(truck.Position, 1));
        node.Rotation = UnderworldTunnel.GetHeading(time);
        Material.Global.Set("_UnderworldTruckPosition", new Vector4(truck.Position, 1));
        Material.Global.Set("_UnderworldTruckTime", time);
    }

    public virtual void LightOn(bool immediate) => SetLight(1, immediate);
    public virtual void LightOff(bool immediate) => SetLight(0, immediate);

    void SetLight(float target, bool immediate)
    {
        lightIntensityTarget = target;
        if (immediate) lightIntensity = target;
    }
}
