namespace Clv;

/// <summary>Walks to where the player taps or clicks. Independent of the game's code, for scenes that only test the engine.</summary>
public class TapWalker : Behaviour
{
    /// <summary>Speeds at which only the walk or only the run clip is visible, in metres per second.</summary>
    const float WalkSpeed = 1.5f, RunSpeed = 5;
    const float MinRunDistance = 5;
    const int IgnoredLayers = 1 << 2;

    NavAgent agent;
    ClipState idle, walk, run;
    float speed;
    Node destinationNode;
    Vector3 localDestination;

    /// <summary>Whether the raft moves the character. The path continues after landing.</summary>
    public bool IsCarried { get; set; }

    protected override void Start()
    {
        agent = Get<NavAgent>();
        agent.angularSpeed = 420;
        var player = Get<ClipPlayer>();
        idle = player[name + "Idle"];
        walk = player[name + "Walk"];
        run = player[name + "Run"];
        foreach (var state in new[] { idle, walk, run }) state.Enabled = true;
        idle.Layer = 10;
        player.SyncLayer(0);
    }

    protected override void Update()
    {
        if (GetTap() is { } pixel)
        {
            var ray = Camera.Main.GetViewportRay(pixel / new Vector2(Devices.Display.Width, Devices.Display.Height));
            if (Physics.Raycast(ray, out var hit, mask: ~IgnoredLayers)) (destinationNode, localDestination) = (hit.Node, hit.Node.PointToLocal(hit.Point));
        }
        if (destinationNode.Exists() && !IsCarried) agent.SetDestination(destinationNode.PointToWorld(localDestination));
        agent.speed = agent.RemainingDistance > MinRunDistance ? RunSpeed * 0.7f : WalkSpeed;
        UpdateClips(IsCarried ? 0 : agent.velocity.Length());
    }

    /// <summary>Blends idle, walk and run according to the speed.</summary>
    void UpdateClips(float targetSpeed)
    {
        speed += (targetSpeed - speed) * MathF.Min(1, Clock.Delta * 10);
        float runWeight = Math.Clamp((speed - WalkSpeed) / (RunSpeed - WalkSpeed), 0, 1);
        idle.Weight = 1 - Math.Clamp(speed / WalkSpeed, 0, 1);
        walk.Weight = 1 - runWeight;
        run.Weight = runWeight;
    }

    static Vector2? GetTap()
    {
        foreach (var touch in Devices.Touches)
            if (touch.Phase == TouchPhase.Began) return touch.Position;
        return Devices.Mouse.Left.WentDown ? Devices.Mouse.Position : null;
    }
}
