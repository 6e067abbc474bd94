namespace Clv;

/// <summary>The cat that the player moves. It sits down when it has had nothing to do for a while.</summary>
public class TownCat : VexelBehavior
{
    /// <summary>Uses the bits above those of <see cref="Tetrapod.GetStateMask"/>.</summary>
    [Flags]
    enum State : ulong { Sitting = 512, Approaching = 16384, Sleeping = 65536 }

    /// <summary>Within this distance, in metres, the cat only turns to its target.</summary>
    const float Near = 1;

    public static TownCat main;

    public Tetrapod pod;
    public CharacterGestures gestures;
    /// <summary>Seconds without movement until it sits down.</summary>
    public float patience = 5;
    State state;
    float idle;

    public bool isSitting => (state & State.Sitting) != 0;

    protected override void Create()
    {
        if (main.Exists()) return;
        main = this;
        pod = Get<Tetrapod>();
        gestures = node.GetInChildren<CharacterGestures>();
        Tetrapod.getTownState = GetStateMask;
        ActorAction.movePlayerTo = Lead;
    }

    protected override void OnDestroyed()
    {
        if (main != this) return;
        Tetrapod.getTownState = null;
        ActorAction.movePlayerTo = null;
    }

    public ulong GetStateMask() => pod.GetStateMask() | (ulong)state;

    void Lead(Node place, Action done)
    {
        if (Vector3.Distance(node.Position, place.Position) > Near) Approach(place, Near, 0, done);
        else
        {
            GetUp();
            pod.Face(place.Position + place.Forward * 2, -1, done);
        }
    }

    /// <summary>Moves the cat to a point <paramref name="stop"/> metres before <paramref name="place"/>, turns it to the place's forward direction, and then calls <paramref name="callback"/>.</summary>
    public void Approach(Node place, float leeway, float stop, Action callback)
    {
        var way = place.Position - node.Position;
        Go(place.Position - way.Normalized() * stop, leeway, () => pod.Face(place.Position + place.Forward * 2, -1, () =>
        {
            state &= ~State.Approaching;
            callback?.Invoke();
        }));
        state |= State.Approaching;
    }

    public void Go(Vector3 place, float leeway = 0, Action callback = null)
    {
        GetUp();
        pod.MoveTo(place, callback != null, callback, leeway);
    }

    public void LieDown() => Rest("Nap", State.Sleeping);

    public void GetUp()
    {
        gestures.ExitAll();
        pod.hold = false;
        state = 0;
        idle = 0;
    }

    void Rest(string gesture, State rests)
    {
        pod.Halt();
        pod.hold = true;
        state = rests;
        gestures.Enter(gesture);
    }

    protected override void Update()
    {
        idle = pod.moving || pod.moveRequested || state != 0 ? 0 : idle + Clock.Delta;
        if (idle > patience) Rest("Sit", State.Sitting);
    }
}
