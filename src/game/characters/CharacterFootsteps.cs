/*
 * Plays one random sound for a step, provided that the gait it is reported for dominates the
 * character's movement. OnFootstep checks the gait, the collection and the audio source, then
 * derives volume and pan from the stored base values, and finally picks and plays a clip. Create
 * chooses the first collection, which can be swapped by name later. Without a platform movement,
 * no step is heard.
 */
namespace Clv;

public class CharacterFootstepCollection
{
    public string name;
    public Sound[] sounds = [];
}

/// <summary>Plays footstep sounds for the gait that is visible.</summary>
public class CharacterFootsteps : VexelBehavior, IVolumeControl
{
    public List<CharacterFootstepCollection> footstepCollections = [];
    public bool stepWhenIdle;
    public string defaultFootsteps = "";
    public CharacterPlatformMovement platformMovement;
    public CharacterFootstepCollection currentFootstepCollection;
    /// <summary>Returns a factor of the volume, and the pan of a step. Optional, and ignored if there is a <see cref="PanSoundByScreenPosition"/>.</summary>
    public Func<Vector2> getVolumeAndPan;

    PanSoundByScreenPosition screenPanner;
    int lastFootstepIndex;
    float baseVolume, basePitch;

    float IVolumeControl.volumeKnob { get => baseVolume; set => baseVolume = value; }

    protected override void Create()
    {
        currentFootstepCollection = footstepCollections.Find(c => defaultFootsteps == "" || c.name == defaultFootsteps);
        screenPanner = Get<PanSoundByScreenPosition>();
        if (!myAudioSource.Exists()) return;
        baseVolume = myAudioSource.volume;
        basePitch = myAudioSource.pitch;
    }

    protected override void Start() => platformMovement = Get<CharacterPlatformMovement>();

    /// <summary>
    /// An unknown name keeps the current collection, so a wrong name doesn't silence the character.
    /// </summary>
    public void SetFootstepCollectionByName(string name) =>
        currentFootstepCollection = footstepCollections.Find(c => c.name == name) ?? currentFootstepCollection;

    public void OnFootstep(string gait)
    {
        if (!IsGaitVisible(gait) || currentFootstepCollection is not { sounds.Length: > 0 } || !myAudioSource.Exists()) return;
        if (screenPanner.Exists())
        {
            // Scales the stored base, not the source's current volume, or the factors would pile
            // up: with a base of 0.8 and a factor of 0.5, each step gets 0.4.
            myAudioSource.volume = baseVolume * screenPanner.calculatedVolume;
            myAudioSource.pitch = basePitch * screenPanner.calculatedDopplerPitch;
            myAudioSource.pan = screenPanner.calculatedPan;
        }
        else if (getVolumeAndPan != null) (myAudioSource.volume, myAudioSource.pan) = (baseVolume * getVolumeAndPan().X, getVolumeAndPan().Y);
        myAudioSource.clip = GetRandomFootstepClip();
        if (myAudioSource.clip != null) myAudioSource.Play();
    }

    bool IsGaitVisible(string gait)
    {
        if (platformMovement is not { walkState: not null }) return false;
        // A standing character only makes turning sounds. Once it moves, or with stepWhenIdle,
        // "Turn" is rejected and the weights decide: at walk 0.7 and run 0.3 only "Walk" passes,
        // at 0.5 each neither.
        if (platformMovement.idling && !stepWhenIdle) return gait == "Turn";
        return gait == "Run" && platformMovement.runState.Weight > 0.5f || gait == "Walk" && platformMovement.walkState.Weight > 0.5f;
    }

    Sound GetRandomFootstepClip()
    {
        var sounds = currentFootstepCollection.sounds;
        int index = SharedRandom.Range(0, sounds.Length);
        // Redraws at most three times, so a collection with a single sound still ends the loop and
        // repeats it.
        for (int tries = 0; tries < 3 && index == lastFootstepIndex; tries++) index = SharedRandom.Range(0, sounds.Length);
        return sounds[lastFootstepIndex = index];
    }

    /// <summary>Accepts the sound events of clips and ignores them.</summary>
    public void OnAnimationSoundEvent() { }
}
