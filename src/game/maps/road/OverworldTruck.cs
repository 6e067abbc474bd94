using System.Globalization;

namespace Clv;

/// <summary>The truck's token on the map, and its odometer.</summary>
public class OverworldTruck : VexelBehavior
{
    public static OverworldTruck main;
    /// <summary>Miles per frame for each unit of speed.</summary>
    public static float odometerScale = 0.023f;
    public bool trackOdometer = true;
    public float rotationFactor = 1;
    /// <summary>In degrees per second.</summary>
    public float maxRotationSpeed = 1;
    public NavAgent agent;
    /// <summary>Miles driven in the whole game, since this map was opened, and in this frame.</summary>
    public float odometer, relativeOdometer, odometerThisFrame;
    public float rotation, rotationSpeed;

    protected override void Create() => main = this;

    protected override void Start()
    {
        agent = Get<NavAgent>();
        agent.turnsNode = false;
        if (!trackOdometer) return;
        odometer = GameStateManager.GetGameVar("odometer").ToInteger();
        EventManager.AddEventListener("overworld-load-scene", () =>
            GameStateManager.SetGameVar("odometer", ((int)odometer).ToString(CultureInfo.InvariantCulture), true));
    }

    protected override void Update()
    {
        var velocity = NavMeshUtils.GetVelocity(agent);
        float speed = velocity.Length();
        if (Stick.inUse && Stick.main is { stopped: true }) Marker.main.Drop(node.Position + 0.5f * velocity.Normalized(), true, false);
        if (trackOdometer)
        {
            // Counted per frame and not per second, because the distances in the story rely on it.
            odometerThisFrame = speed * odometerScale;
            odometer += odometerThisFrame;
            relativeOdometer += odometerThisFrame;
        }
        rotationSpeed = speed * rotationFactor;
        rotation += Clock.Delta * MathF.Min(rotationSpeed, maxRotationSpeed) * GetScreenDirection(velocity);
        node.LocalEuler = new Vector3(90, rotation, 0);
    }

    /// <summary>Returns -1 if the truck drives to the left on the screen, and 1 otherwise.</summary>
    public static float GetScreenDirection(Vector3 velocity) => Camera.Main is { } camera && camera.node.DirectionToLocal(velocity).X < 0 ? -1 : 1;
}
