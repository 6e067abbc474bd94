namespace Clv;

/// <summary>The cat that the player moves. It sits down when it has had nothing to do for a while.</summary>
public class TownCat : VexelBehavior
{
    /// <summary>Uses the bits above those of <see cref="Tetrapod.GetStateMask"/>.</summary>
    [Flags]
    enum State : ulong { Sitting = 512, Approaching = 16384, Sleeping = 65536 }

    /// <summary>Within this distance of its target, in metres, the cat only turns.</summary>
    const float ArrivalDistance = 1;

    public static TownCat main;

    public Tetrapod pod;
    public CharacterGestures gestures;
    /// <summary>Seconds without movement until it sits down.</summary>
    public float sitDelay = 5;
    State state;
    float idleTime;

    public bool IsSitting => (state & State.Sitting) != 0;

    protected override void Create()
    {
        if (main.Exists()) return;
        main = this;
        pod = Get<Tetrapod>();
        gestures = node.GetInChildren<CharacterGestures>();
        Tetrapod.GetTownState = GetStateMask;
        ActorAction.MovePlayerTo = MovePlayerTo;
    }

    protected override void OnDestroyed()
    {
        if (main != this) return;
        Tetrapod.GetTownState = null;
        ActorAction.MovePlayerTo = null;
    }

    public ulong GetStateMask() => pod.GetStateMask() | (ulong)state;

    void MovePlayerTo(Node target, Action done)
    {
        if (Vector3.Distance(node.Position, target.Position) > ArrivalDistance) Approach(target, ArrivalDistance, 0, done);
        else
        {
            GetUp();
            pod.Face(target.Position + target.Forward * 2, -1, done);
        }
    }

    /// <summary>Moves the cat to a point <paramref name="stop"/> metres before <paramref name="target"/>, turns it to the target's forward direction, and then calls <paramref name="callback"/>.</summary>
    public void Approach(Node target, float leeway, float stop, Action callback)
    {
        var offset = target.Position - node.Position;
        MoveTo(target.Position - offset.Normalized() * stop, leeway, () => pod.Face(target.Position + target.Forward * 2, -1, () =>
        {
            state &= ~State.Approaching;
            callback?.Invoke();
        }));
        state |= State.Approaching;
    }

    public void MoveTo(Vector3 target, float leeway = 0, Action callback = null)
    {
        GetUp();
        pod.MoveTo(target, callback != null, callback, leeway);
    }

    public void LieDown() => EnterRestState("Nap", State.Sleeping);

    public void GetUp()
    {
        gestures.ExitAll();
        pod.hold = false;
        state = 0;
        idleTime = 0;
    }

    void EnterRestState(string gesture, State restState)
    {
        pod.Halt();
        pod.hold = true;
        state = restState;
        gestures.Enter(gesture);
    }

    protected override void Update()
    {
        idleTime = pod.moving || pod.moveRequested || state != 0 ? 0 : idleTime + Clock.Delta;
        if (idleTime > sitDelay) EnterRestState("Sit", State.Sitting);
    }
}
