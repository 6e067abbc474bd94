namespace Clv;

/// <summary>Walks to where the player taps. Independent of the game's code, for scenes that only test the engine.</summary>
public class TapWalker : Behaviour
{
    /// <summary>Speeds for which the clips were made, in metres per second.</summary>
    const float WalkSpeed = 1.5f, RunSpeed = 5;
    const float RunsBeyond = 5;
    const int PassedThrough = 1 << 2;

    NavAgent agent;
    ClipState idle, walk, run;
    float speed;
    Node goalOn;
    Vector3 goal;

    /// <summary>Whether the raft moves the character. The path continues after landing.</summary>
    public bool Carried { get; set; }

    protected override void Start()
    {
        agent = Get<NavAgent>();
        agent.angularSpeed = 420;
        var player = Get<ClipPlayer>();
        idle = player[name + "Idle"];
        walk = player[name + "Walk"];
        run = player[name + "Run"];
        foreach (var state in new[] { idle, walk, run }) state.enabled = true;
        idle.layer = 10;
        player.SyncLayer(0);
    }

    protected override void Update()
    {
        if (Tapped() is { } pixel)
        {
            var ray = Camera.Main.ViewportRay(pixel / new Vector2(Devices.Display.Width, Devices.Display.Height));
            if (Physics.Raycast(ray, out var hit, mask: ~PassedThrough)) (goalOn, goal) = (hit.Node, hit.Node.PointToLocal(hit.Point));
        }
        if (goalOn.Exists() && !Carried) agent.SetDestination(goalOn.PointToWorld(goal));
        agent.speed = agent.remainingDistance > RunsBeyond ? RunSpeed * 0.7f : WalkSpeed;
        Step(Carried ? 0 : agent.velocity.Length());
    }

    /// <summary>Matches the clips to the speed, so that the feet do not slide.</summary>
    void Step(float wanted)
    {
        speed += (wanted - speed) * MathF.Min(1, Clock.Delta * 10);
        float running = Math.Clamp((speed - WalkSpeed) / (RunSpeed - WalkSpeed), 0, 1);
        idle.weight = 1 - Math.Clamp(speed / WalkSpeed, 0, 1);
        walk.weight = 1 - running;
        run.weight = running;
    }

    static Vector2? Tapped()
    {
        foreach (var touch in Devices.Touches)
            if (touch.phase == TouchPhase.Began) return touch.position;
        return Devices.Mouse.left.WentDown ? Devices.Mouse.position : null;
    }
}
