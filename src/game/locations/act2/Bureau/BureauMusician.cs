/*
 * Moves Ansgar between grill and organ by blending animation clips, and runs the timeline of his
 * performance. The event "viewing-organ" leads to PlayPiece, which darkens the house, turns him to
 * the organ and raises "start-pipe-organ" and later "stop-pipe-organ". The second event brings him
 * back to the grill and the lights back on. The methods for these steps set target values, and
 * Update moves the blends towards them and derives the clip weights. The clips must be prepared
 * before Update runs, which OnEnabled takes care of.
 */
namespace Clv;

/// <summary>Ansgar, who grills on the balcony. The first time the player looks at the organ, the house goes dark and he plays it.</summary>
public class BureauMusician : VexelBehavior
{
    const string CanPlayCondition = "bureau-musician+!bureau-listened-to-organist";
    /// <summary>
    /// Seconds from "start-pipe-organ" to "stop-pipe-organ".
    /// </summary>
    const float MusicDuration = 257;

    public static BureauMusician main;

    public Node grillTongs;
    /// <summary>Visible only while Ansgar is there.</summary>
    public Node grillSmoke, grillFood, fishingGear;
    /// <summary>Root bone of the clips that move only the upper body.</summary>
    public Node chest;
    /// <summary>Seconds of music before the player gets control back.</summary>
    public float delayBeforeRestoringActors = 5;
    public bool isPerforming;
    /// <summary>0 at the grill, 1 at the organ.</summary>
    public float activityBlend, activityBlendTarget;
    public ClipState grilling, turning, playingChords, playingHold, eatMorsel;
    public float playingChordsWeight, playingChordsWeightTarget;

    protected override void Create() => main = this;

    protected override void Start()
    {
        if (GameStateManager.CheckCondition(CanPlayCondition)) PrepareClips();
        else Exit();
        EventManager.AddEventListener("musician-enter", Enter);
        EventManager.AddEventListener("musician-exit", Exit);
        EventManager.AddEventListener("viewing-organ", OnViewingOrgan);
        EventManager.AddEventListener("stop-pipe-organ", OnStopPipeOrgan);
        EventManager.AddEventListener("organ-chord-change", OnChordChange);
    }

    public void Enter() => node.IsActive = true;
    public void Exit() => node.IsActive = false;
    public void UseGrill() => activityBlendTarget = 0;
    public void UsePipeOrgan() => activityBlendTarget = 1;

    /// <summary>
    /// Runs again whenever Enter brings him back, so the clips return to their starting weights and
    /// the eating loop starts anew.
    /// </summary>
    protected override void OnEnabled()
    {
        PrepareClips();
        ShowProps(true);
        StartCoroutine(EatRegularly());
    }

    protected override void OnDisabled() => ShowProps(false);

    void ShowProps(bool visible)
    {
        foreach (var prop in (Node[])[grillSmoke, grillFood, fishingGear])
            if (prop.Exists()) prop.IsActive = visible;
    }

    void PrepareClips()
    {
        grilling = PrepareClip("Grilling", 0, 1);
        eatMorsel = PrepareClip("EatMorsel", 1, 0, chest);
        // Eat sets the time of this clip itself, so it must not advance on its own. The same goes
        // for turning, whose time Update sets.
        eatMorsel.Speed = 0;
        playingChords = PrepareClip("BureauMusicianPlayingChords", 2, 0, chest);
        playingHold = PrepareClip("BureauMusicianPlayingHold", 2, 0);
        turning = PrepareClip("Turning", 3, 0);
        turning.Speed = 0;
    }

    ClipState PrepareClip(string clip, int layer, float weight, Node rootBone = null)
    {
        var state = myAnimation.GetRequiredClip(clip);
        (state.Layer, state.Weight, state.Enabled) = (layer, weight, true);
        // PrepareClips can run more than once, and the count keeps the bone from being added
        // again.
        if (rootBone.Exists() && state.Bones.Count == 0) state.AddBone(rootBone);
        return state;
    }

    protected override void Update()
    {
        // A full turn takes 4 seconds. PlayPiece and OnStopPipeOrgan wait just as long for it.
        activityBlend = Motion.MoveTowards(activityBlend, activityBlendTarget, 0.25f * Clock.Delta);
        // The turn follows the blend, so it plays backwards on the way to the grill.
        turning.NormalizedTime = activityBlend;
        turning.Weight = GetFadeWeight(activityBlend);
        // The chord movement comes in within 0.2 seconds but takes a second to fade out.
        playingChordsWeight = Motion.MoveTowards(playingChordsWeight, playingChordsWeightTarget, Clock.Delta * (playingChordsWeightTarget > 0 ? 5 : 1));
        // Goes from 0 at a blend of 0.4 to 1 at 0.6. The organ pose thus changes in the middle of
        // the turn, while the turning clip has its full weight.
        float organWeight = Lerp.Linear(0, 1, activityBlend, 0.4f, 0.2f);
        playingHold.Weight = organWeight;
        playingChords.Weight = organWeight * playingChordsWeight;
        // The tongs shrink as he turns away, and are gone at the organ.
        if (grillTongs.Exists()) grillTongs.LocalScale = new Vector3(1 - Math.Clamp(activityBlend, 0, 1));
    }

    /// <summary>Returns the weight of a clip: it fades in over the first tenth and out over the last.</summary>
    static float GetFadeWeight(float progress) => Lerp.EaseInOut(Lerp.EaseInOut(0, 1, progress, 0, 0.1f), 0, progress, 0.9f, 0.1f);

    IEnumerator<Wait> EatRegularly()
    {
        yield return null;
        while (node.IsActiveInScene)
        {
            if (grilling.Weight == 1) yield return StartCoroutine(Eat());
            yield return Wait.Seconds(SharedRandom.Range(2, 8));
        }
    }

    IEnumerator<Wait> Eat()
    {
        eatMorsel.Weight = 0;
        eatMorsel.Enabled = true;
        for (float t = 0; t < 1;)
        {
            // A bite takes 5 seconds. MoveTowards stops at exactly 1, where the weight is 0, so
            // the clip can be disabled without a jump.
            t = Motion.MoveTowards(t, 1, 0.2f * Clock.Delta);
            eatMorsel.NormalizedTime = t;
            eatMorsel.Weight = GetFadeWeight(t);
            yield return null;
        }
        eatMorsel.Enabled = false;
    }

    // ---- music

    public void OnViewingOrgan()
    {
        if (!node.IsActiveInScene || !GameStateManager.CheckCondition(CanPlayCondition))
        {
            // BureauOrganInteraction suppresses the actors before it raises the event. Without a
            // performance they must be released here, otherwise PlayPiece does it.
            Actor.suppressAll = false;
            return;
        }
        // Set before the piece starts, so that looking at the organ again does not start it twice.
        GameStateManager.SetGameVar("bureau-listened-to-organist", true);
        StartCoroutine(PlayPiece());
    }

    IEnumerator<Wait> PlayPiece()
    {
        EventManager.TriggerEvent("before-start-pipe-organ");
        EventManager.TriggerEvent("disable-input");
        BureauLighting.main.StartTransition(1, 10);
        // The lights need up to 10 seconds, so he turns around in full darkness.
        yield return Wait.Seconds(15);
        UsePipeOrgan();
        yield return new PausableWaitForSeconds(4);
        isPerforming = true;
        EventManager.TriggerEvent("start-pipe-organ");
        yield return Wait.Seconds(delayBeforeRestoringActors);
        EventManager.TriggerEvent("enable-input");
        Actor.suppressAll = false;
        // Subtracts the time already waited: with a delay of 5, another 252 seconds follow.
        yield return Wait.Seconds(MusicDuration - delayBeforeRestoringActors);
        EventManager.TriggerEvent("stop-pipe-organ");
        isPerforming = false;
    }

    public void OnStopPipeOrgan()
    {
        if (!node.IsActiveInScene) return;
        UseGrill();
        // The lights start to come on when he has finished turning back to the grill.
        StartCoroutine(TimeUtils.Delay(static () => BureauLighting.main.StartTransition(0, 5), 4, false));
    }

    // Clip event: the hands have reached the keys.
    public void OnChordHold() => SetHandMovement(0);
    public void OnChordChange() => SetHandMovement(1);

    /// <summary>
    /// At 0 the chord clip freezes and fades out, leaving the hold clip. At 1 it runs and fades in
    /// again.
    /// </summary>
    void SetHandMovement(float moving) => playingChords.NormalizedSpeed = playingChordsWeightTarget = moving;
}
