/*
 * Joins the two characters and separates them again, with one coroutine for each. Join brings both
 * to the same spot, blends in the shared limp and sets lockCharacters; Separate undoes this in
 * reverse and can interrupt Join at any wait. The coroutines set weight, offsetTarget and the two
 * flags, while Update and LateUpdate turn these into clip weights, positions and sideways shifts,
 * but only while helpEnabled is set. Joining starts from the trigger or the event
 * vorozed-farm-go-up, and VorozedFarmRaveravHelpStairs calls StopHelp before the house.
 */
namespace Clv;

/// <summary>Raverav supports Ravida, who limps, on the way up the hill. Once she has taken his arm, both move as one.</summary>
public class VorozedFarmRaveravHelp : VexelBehavior
{
    /// <summary>Half the distance between Ravida and Raverav, in metres.</summary>
    const float HalfSpacing = 0.3f;

    [Singleton] public static VorozedFarmRaveravHelp main;

    public CharacterManager ravida, raverav;
    /// <summary>Bodies of the two characters, which are shifted sideways from their common position.</summary>
    public Node ravidaRoot, raveravRoot;
    /// <summary>Where she takes his arm.</summary>
    public Node startpoint;
    /// <summary>
    /// The first switches Update and LateUpdate on, the second makes Raverav's node copy Ravida's
    /// every frame. The lock is set only once weight is 1, so that she does not jump to him.
    /// </summary>
    public bool helpEnabled, lockCharacters;
    /// <summary>
    /// Blend weight of the four shared clips, and the share of HalfSpacing by which the bodies are
    /// shifted. Both run from 0 to 1, at 1 per second.
    /// </summary>
    public float weight, offset, offsetTarget;
    public RavidaLimp limp;
    public CharacterFollower follower;

    ClipState ravidaIdle, ravidaWalk, raveravIdle, raveravWalk;
    Coroutine joinCoroutine, separateCoroutine;
    /// <summary>Set when they let go of each other. They do not join again.</summary>
    bool haveSeparated;

    protected override void Start()
    {
        limp = ravida.Get<RavidaLimp>();
        follower = raverav.Get<CharacterFollower>();
        ravidaIdle = PrepareClip(ravida, "VorozedFarmRavidaLimpIdleRaverav", 101);
        ravidaWalk = PrepareClip(ravida, "VorozedFarmRavidaLimpWalkRaverav", 100);
        raveravIdle = PrepareClip(raverav, "VorozedFarmRaveravLimpIdleRavida", 101);
        raveravWalk = PrepareClip(raverav, "VorozedFarmRaveravLimpWalkRavida", 100);
        if (!GameStateManager.CheckCondition("raverav-companion", false)) node.IsActive = false;
        else EventManager.AddEventListener("vorozed-farm-go-up", StartHelp);
    }

    static ClipState PrepareClip(CharacterManager character, string clip, int layer)
    {
        var state = character.myAnimation[clip];
        state.Layer = layer;
        // At speed 0 the clip does not advance by itself. Update ties it to Ravida's limp instead.
        state.Speed = 0;
        return state;
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") StartHelp();
    }

    /// <summary>Makes Raverav take Ravida's arm. Works once: further calls are ignored.</summary>
    public void StartHelp()
    {
        // The finished coroutine stays in joinCoroutine, so the trigger and the event may both
        // come and only the first starts Join. The flag covers the case in which StopHelp came
        // before either.
        if (!haveSeparated) joinCoroutine ??= StartCoroutine(Join());
    }

    /// <summary>Makes the two let go of each other, even while they are still joining.</summary>
    public void StopHelp() => separateCoroutine ??= StartCoroutine(Separate());

    IEnumerator<Wait> Join()
    {
        GameStateManager.SetGameVar("temp:took-his-arm", true);
        Marker.main.Lock();
        yield return StartCoroutine(ravida.MoveToAndWait(startpoint));
        helpEnabled = true;
        offsetTarget = 1;
        ravida.agent.ClearPath();
        yield return Wait.Seconds(0.5f);
        // She is about to walk to the very spot where he stands, and avoidance would keep the two
        // apart.
        ravida.agent.enabled = ravida.agent.avoidsOthers = raverav.agent.avoidsOthers = false;
        yield return Wait.Seconds(2);
        // Her following has to stop before she is sent to him, or it could steer her at the same
        // time.
        SetFollowing(false);
        yield return StartCoroutine(raverav.MoveToAndWait(ravida.node));
        raverav.agent.ClearPath();
        yield return Wait.Seconds(0.5f);
        raverav.agent.enabled = false;
        ravida.agent.enabled = true;
        yield return Wait.Seconds(0.5f);
        // Weight needs about one second to reach 1, and her position closes in at 1 unit per
        // second: a gap of 0.4 is gone after 0.4 seconds. What is left of a larger gap is closed
        // at once by the lock.
        while (weight < 1)
        {
            raverav.node.Position = Motion.MoveTowards(raverav.node.Position, ravida.node.Position, Clock.Delta);
            raverav.node.Forward = Motion.MoveTowards(raverav.node.Forward, ravida.node.Forward, Clock.Delta);
            weight = Motion.MoveTowards(weight, 1, Clock.Delta);
            yield return null;
        }
        lockCharacters = true;
        GameStateManager.SetGameVar("temp:arm-in-arm", true);
        yield return Wait.Seconds(1);
        Marker.main.Unlock(false);
        myCollider.enabled = false;
    }

    IEnumerator<Wait> Separate()
    {
        haveSeparated = true;
        myCollider.enabled = false;
        Marker.main.Lock();
        // A stopped Join leaves weight where it was. From 0.4 the loop below needs 0.4 seconds,
        // and from 0 it is skipped.
        if (joinCoroutine is { IsDone: false }) CancelJoining();
        lockCharacters = false;
        GameStateManager.SetGameVar("temp:arm-in-arm", false);
        while (weight > 0)
        {
            weight = Motion.MoveTowards(weight, 0, Clock.Delta);
            yield return null;
        }
        Marker.main.Drop(ravida.node.Position + ravida.node.Forward, true, true);
        yield return Wait.Seconds(1);
        offsetTarget = 0;
        raverav.agent.enabled = true;
        SetFollowing(true);
        ravida.agent.avoidsOthers = raverav.agent.avoidsOthers = true;
        yield return Wait.Seconds(1);
        // The wait of one second brings offset down to about 0. The rest is cleared by hand,
        // because LateUpdate stops applying it once helpEnabled is false and the bodies would stay
        // slightly beside their nodes.
        offset = 0;
        ApplyOffset();
        helpEnabled = false;
        Marker.main.Unlock(false);
        separateCoroutine = null;
    }

    /// <summary>Also releases Ravida's agent and the marker.</summary>
    void CancelJoining()
    {
        joinCoroutine.Stop();
        // Join may have been stopped while this agent was off, and it no longer reaches its own
        // Unlock.
        ravida.agent.enabled = true;
        Marker.main.Unlock(false);
    }

    void SetFollowing(bool isFollowing) => raverav.Get<CharacterCompanion>().enabled = follower.enabled = isFollowing;

    protected override void Update()
    {
        if (!helpEnabled) return;
        offset = Motion.MoveTowards(offset, offsetTarget, Clock.Delta);
        // Both characters follow the limp states of Ravida, which keeps their steps together.
        ravidaIdle.Follow(limp.idleState, weight);
        raveravIdle.Follow(limp.idleState, weight);
        ravidaWalk.Follow(limp.walkState, weight);
        raveravWalk.Follow(limp.walkState, weight);
        if (lockCharacters) raverav.node.SetPositionAndRotation(ravida.node.Position, ravida.node.Rotation);
    }

    protected override void LateUpdate()
    {
        if (helpEnabled) ApplyOffset();
    }

    void ApplyOffset()
    {
        // Locked nodes share one position, so only this shift keeps the bodies apart: at offset 1
        // they stand 0.6 from each other, at 0.5 only 0.3.
        ravidaRoot.LocalPosition = new Vector3(HalfSpacing * offset, 0, 0);
        raveravRoot.LocalPosition = new Vector3(-HalfSpacing * offset, 0, 0);
    }
}
