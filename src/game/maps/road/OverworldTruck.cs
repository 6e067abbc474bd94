using System.Globalization;

namespace Clv;

/// <summary>The truck as a token on the map, and the miles that it has driven.</summary>
public class OverworldTruck : VexelBehavior
{
    public static OverworldTruck main;
    /// <summary>Distance for each unit of speed, a frame.</summary>
    public static float odometerScale = 0.023f;
    public bool trackOdometer = true;
    public float rotationFactor = 1;
    /// <summary>Degrees a second.</summary>
    public float maxRotationSpeed = 1;
    public NavAgent agent;
    /// <summary>Driven in the whole game, since this map was opened, and in this frame.</summary>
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
            // By the frame, not by the second: the story counts on it.
            odometerThisFrame = speed * odometerScale;
            odometer += odometerThisFrame;
            relativeOdometer += odometerThisFrame;
        }
        rotationSpeed = speed * rotationFactor;
        rotation += Clock.Delta * MathF.Min(rotationSpeed, maxRotationSpeed) * Side(velocity);
        node.LocalEuler = new Vector3(90, rotation, 0);
    }

    /// <summary>1 while it drives to the right of the picture, or not at all; -1 to the left.</summary>
    public static float Side(Vector3 velocity) => Camera.Main is { } camera && camera.node.DirectionToLocal(velocity).X < 0 ? -1 : 1;
}
