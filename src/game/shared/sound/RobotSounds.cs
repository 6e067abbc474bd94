namespace Clv;

/// <summary>Occasional sounds of a machine that stands still.</summary>
public class RobotIdleSound : VexelBehavior
{
    public List<Sound> idleClips = [];
    public float volume = 0.5f;
    /// <summary>No sounds are played for this many seconds after the start of the scene.</summary>
    public float timeBeforeIdleSoundsActive;
    PanSoundByScreenPosition screenPanner;
    float timer;

    protected override void Create() => screenPanner = Get<PanSoundByScreenPosition>();
    protected override void Update() => timer += Clock.Delta;

    /// <summary>For clips: an event with this name plays a sound.</summary>
    public void OnIdleSound()
    {
        if (timer <= timeBeforeIdleSoundsActive || idleClips.Count == 0) return;
        if (screenPanner.Exists()) myAudioSource.pan = screenPanner.calculatedPan;
        myAudioSource.PlayOnce(SharedRandom.Pick(idleClips), (screenPanner.OrNull()?.calculatedVolume ?? 1) * volume);
    }
}

/// <summary>The servos of a walking machine: one sound for walking, one for running, and one each for starting and stopping.</summary>
public class RobotMovementSound : VexelBehavior
{
    public float fadeSpeed = 4;
    public Sound windDownClip, windUpClip;
    SoundSource runServoSource, walkServoSource, windDownSource;
    CharacterPlatformMovement platformMovement;
    PanSoundByScreenPosition screenPanner;
    float baseVolume, baseWindDownSourceVolume;
    bool isMoving;

    protected override void Create()
    {
        var sources = node.GetAll<SoundSource>();
        (runServoSource, walkServoSource, windDownSource) = (sources[1], sources[2], sources[3]);
        platformMovement = Get<CharacterPlatformMovement>();
        screenPanner = Get<PanSoundByScreenPosition>();
        baseVolume = runServoSource.volume;
        baseWindDownSourceVolume = windDownSource.volume;
        foreach (var servo in (SoundSource[])[runServoSource, walkServoSource])
        {
            servo.volume = 0;
            servo.Play();
        }
    }

    protected override void Update()
    {
        float volumeFactor = 1;
        if (screenPanner.Exists())
        {
            volumeFactor = screenPanner.calculatedVolume;
            runServoSource.pan = walkServoSource.pan = screenPanner.calculatedPan;
            windDownSource.volume = volumeFactor * baseWindDownSourceVolume;
        }
        bool movesNow = platformMovement.idleState?.Weight < 0.5f, isRunning = movesNow && platformMovement.runState?.Weight >= 0.5f;
        if (movesNow != isMoving) windDownSource.PlayOnce(movesNow ? windUpClip : windDownClip);
        isMoving = movesNow;
        FadeTo(runServoSource, isRunning ? volumeFactor * baseVolume : 0);
        FadeTo(walkServoSource, movesNow && !isRunning ? volumeFactor * baseVolume : 0);
    }

    void FadeTo(SoundSource servo, float target) => servo.volume = Motion.MoveTowards(servo.volume, target, Clock.Delta * fadeSpeed);

    /// <summary>For clips: an event with this name restarts both servo sounds.</summary>
    public void OnUpdateServo() => runServoSource.time = walkServoSource.time = 0;
}
