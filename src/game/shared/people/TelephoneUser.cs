/*
 * Runs a phone call in two overlapping parts. PickupPhone enters the phone gesture and starts a
 * coroutine that turns on fidgeting after PickupDuration, while HangupPhone undoes the fidgeting,
 * walks to StandPosition and only then leaves the gesture. Meanwhile LateUpdate watches the
 * gesture's own progress to move the handset, and picks a new look or turn whenever fidgetTimeout
 * runs out. Subclasses supply the telephone and the positions.
 */
namespace Clv;

/// <summary>A character on the telephone: picks up, listens, looks and turns around now and then, and hangs up at the telephone.</summary>
public abstract class TelephoneUser : VexelBehavior
{
    const string Phone = "Phone";
    const float PickupDuration = 5, TurnChance = 0.25f;

    public static readonly IReadOnlyList<Vector3> Looks =
    [
        CharacterLook.Up * 0.25f, CharacterLook.Down * 0.25f, CharacterLook.Left * 0.25f, CharacterLook.Right * 0.25f,
        CharacterLook.UpLeft * 0.25f, CharacterLook.UpRight * 0.25f, CharacterLook.DownLeft * 0.25f, CharacterLook.DownRight * 0.25f,
        CharacterLook.TiltLeft * 0.5f, CharacterLook.TiltRight * 0.5f,
    ];

    /// <summary>When the hand takes the handset, as a fraction of the gesture's first clip, and when it lets go, as a fraction of the last one.</summary>
    public float pickupTime = 0.5f, hangupTime = 0.5f;
    /// <summary>Position of the handset in the hand.</summary>
    public Node attachment;
    public bool haveHandset, fidget;
    public float fidgetTimeout;
    public int lookIndex, turnIndex;

    protected CharacterManager manager;
    CharacterGestures gestures;
    Gesture phoneGesture;
    Coroutine pickupCoroutine;
    bool platformAutoRotate;
    float poiSpeed;
    Node[] poiExcluded;

    protected abstract Telephone Telephone { get; }
    protected abstract Node StandPosition { get; }
    protected abstract Node[] TurnPositions { get; }

    protected override void Create()
    {
        manager = Get<CharacterManager>();
        gestures = Get<CharacterGestures>();
    }

    protected override void Start() => phoneGesture = gestures.gesturesByName[Phone];

    public virtual void PickupPhone()
    {
        gestures.Enter(Phone);
        pickupCoroutine = StartCoroutine(FidgetAfterPickup());
    }

    IEnumerator<Wait> FidgetAfterPickup()
    {
        yield return Wait.Seconds(PickupDuration);
        fidget = true;
        ResetFidgetTimeout();
        var (platform, poi) = (manager.platform, manager.poi);
        // These values are saved before they are changed, because StopFidgeting writes them back.
        // PushState below is likewise paired with its PopState, so both methods have to change
        // together.
        platformAutoRotate = platform.autoRotate;
        platform.autoRotate = false;
        (poiExcluded, poiSpeed) = (poi.excluded, poi.speed);
        poi.speed /= 2;
        // The first excluded bone moves along with the look from now on.
        if (poiExcluded.Length > 1) poi.excluded = [poiExcluded[1]];
        manager.PushState();
        yield return null;
    }

    void ResetFidgetTimeout() => fidgetTimeout = 3 + 7 * SharedRandom.Value;

    public void HangupPhone()
    {
        // Hanging up within the first five seconds must cancel the wait, or fidgeting would begin
        // after the call. In that case nothing was saved or pushed yet, so StopFidgeting is
        // skipped.
        pickupCoroutine?.Stop();
        if (fidget) StopFidgeting();
        manager.ClearMove();
        manager.MoveTo(StandPosition, () =>
        {
            // The handset is still in the hand here. MoveHandset returns it once this exit has
            // brought the gesture to its last clip.
            gestures.Exit(Phone, false, false, 4);
            manager.ClearMove();
        });
    }

    void StopFidgeting()
    {
        fidget = false;
        manager.PopState();
        manager.platform.autoRotate = platformAutoRotate;
        (manager.poi.excluded, manager.poi.speed, manager.poi.useEulers) = (poiExcluded, poiSpeed, false);
    }

    protected override void LateUpdate()
    {
        if (phoneGesture.weight > 0) MoveHandset();
        if (fidget) Fidget();
    }

    void MoveHandset()
    {
        // The haveHandset flag makes the pickup happen once per call, although the condition stays
        // true for the rest of the clip. With pickupTime 0.5 it happens halfway through.
        if (!haveHandset && phoneGesture.state == GestureState.InClip && phoneGesture.inAnimState.NormalizedTime >= pickupTime)
        {
            haveHandset = true;
            Telephone.Pickup(attachment);
        }
        if (haveHandset && phoneGesture.state == GestureState.OutClip && phoneGesture.outAnimState.NormalizedTime >= hangupTime)
        {
            haveHandset = false;
            Telephone.Hangup();
        }
    }

    void Fidget()
    {
        fidgetTimeout = MathF.Max(fidgetTimeout - Clock.Delta, 0);
        if (fidgetTimeout > 0) return;
        // The length check matters because PickOtherIndex returns 0 for an empty array, which
        // would be out of range. A look follows in either case, with or without a turn.
        if (SharedRandom.Value < TurnChance && TurnPositions.Length > 0)
        {
            turnIndex = PickOtherIndex(turnIndex, TurnPositions.Length);
            manager.TurnTo(TurnPositions[turnIndex].Position);
        }
        lookIndex = PickOtherIndex(lookIndex, Looks.Count);
        manager.LookAt(Looks[lookIndex]);
        ResetFidgetTimeout();
    }

    /// <summary>Returns a random index other than the last one, if there is a choice.</summary>
    static int PickOtherIndex(int last, int count)
    {
        // With a single entry, redrawing until the index differs would never end, so counts below
        // two skip the loop and give 0.
        int next = last;
        while (count > 1 && next == last) next = SharedRandom.Range(0, count);
        return count > 1 ? next : 0;
    }
}
