/*
 * PlayMovement loads a movement's data and starts its music, and Update then follows the playback
 * time of that music to set the targets for pitch and volume. Near the end it raises
 * "ready-for-duvo", and past the end it stops the tape, enters the pause gesture and raises
 * "end-movement". Scripts leave that gesture through ExitPauseGesture, as PlayMovement does not.
 */
namespace Clv;

/// <summary>Clara plays the theremin, movement by movement. Scripts start each movement and the tape that Duvo adds.</summary>
public partial class DockyardClara : ThereminPlayer
{
    const string PauseGesture = "Pause";

    [Singleton] public static DockyardClara main;

    /// <summary>Seconds before the end of a movement at which "ready-for-duvo" is raised.</summary>
    public float duvoChoicesAdvanceTime = 10;
    public List<ThereminMovement> movements = [];
    public ThereminMovement currentMovement;
    public bool playingMusic, concertHasBegun;
    bool showedDuvoChoices;
    CharacterGestures gestures;

    protected override void Create()
    {
        gestures = Get<CharacterGestures>();
        SetUpClips("ThereminPitch", "ThereminVolume");
    }

    public void PlayMovement(string name)
    {
        // An unknown name throws before anything changes, so the current movement carries on.
        var next = movements.Find(movement => movement.name == name) ?? throw new ArgumentException("Movement not found: " + name);
        ParseMovementData(next.data.Text);
        currentMovement = next;
        AudioEventManager.main.Play(next.clipName, 1);
        Subtitler.main.LocAndShowCaption("[Clara plays theremin music]", "Captions.json|73");
        playingMusic = concertHasBegun = true;
        showedDuvoChoices = false;
        EventManager.TriggerEvent("start-movement");
    }

    /// <summary>Seconds into the music; infinite once the music has ended, because the time of an ended source starts again at 0.</summary>
    float MusicTime => AudioEventManager.main.playingClips.Find(playing => playing.name == currentMovement.clipName) is { HasEnded: false } music ? music.playingSound.source.time : float.PositiveInfinity;

    /// <summary>
    /// 30 seconds into a movement of 120 gives 0.25, and ended music gives 1. The pattern covers a
    /// missing movement and a duration of zero.
    /// </summary>
    public float normalizedMovementTime => currentMovement is { duration: > 0 } ? Math.Clamp(MusicTime / currentMovement.duration, 0, 1) : 0;

    protected override void Update()
    {
        if (playingMusic) UpdateMovement(MusicTime);
        MoveArms();
    }

    void UpdateMovement(float time)
    {
        // With a duration of 90 and the default advance of 10, this happens just after second 80.
        // If the music stops early, the infinite time passes both checks, so "ready-for-duvo"
        // still comes before "end-movement".
        if (!showedDuvoChoices && time > currentMovement.duration - duvoChoicesAdvanceTime)
        {
            showedDuvoChoices = true;
            EventManager.TriggerEvent("ready-for-duvo");
        }
        if (time > currentMovement.duration) EndMovement();
        // Infinity can't be looked up in the movement's data, so both targets drop to 0.
        if (float.IsFinite(time)) UpdateTargets(time + currentMovement.phaseOffset);
        else targetPitch = targetVolume = 0;
        // EndMovement has already cleared the gesture on the last frame, so it gets no update
        // after its End.
        currentGesture?.Update();
    }

    void EndMovement()
    {
        playingMusic = false;
        EndTape();
        gestures.gesturesByName[PauseGesture].blendTime = 2;
        gestures.Enter(PauseGesture);
        EventManager.TriggerEvent("end-movement");
        GameStateManager.SetGameVar($"temp:movement-{currentMovement.name}-done", true);
    }

    public void ExitPauseGesture()
    {
        gestures.gesturesByName[PauseGesture].blendTime = 1;
        gestures.Exit(PauseGesture);
    }

    protected override void LateUpdate() => ApplyVibrato();
}
