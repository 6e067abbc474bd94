namespace Clv;

/// <summary>Plays a random sound from a named collection when a clip requests it, rarely the same one twice in a row.</summary>
public class AnimationEventSounds : VexelBehavior
{
    const int MaxAttempts = 4;

    public List<AnimationEventSoundCollection> soundCollections = [];
    public List<AnimationEventSoundCollectionReplacementEvent> replacementEvents = [];
    /// <summary>No sounds are played while the clip with this ending has at least half of the weight, because a standing character makes no steps.</summary>
    public string idleStateAnimationNameEnding = "Idle";
    public float minAnimationWeightToTrigger = 0.3f;
    public float baseVolume;
    readonly Dictionary<string, int> lastPlayedClipIndices = [];
    readonly Dictionary<string, string> collectionReplacementMap = [];
    ClipState idleState;
    PanSoundByScreenPosition screenPanner;

    protected override void Create()
    {
        foreach (var collection in soundCollections) lastPlayedClipIndices[collection.name] = SharedRandom.Range(0, collection.sounds.Length);
        baseVolume = myAudioSource.volume;
        screenPanner = Get<PanSoundByScreenPosition>();
    }

    protected override void Start()
    {
        if (idleStateAnimationNameEnding != "") idleState = myAnimation.OrNull()?.States.LastOrDefault(state => state.Name.EndsWith(idleStateAnimationNameEnding));
        foreach (var replacement in replacementEvents)
        {
            EventManager.AddEventListener(replacement.enableReplacementEventName, () => Replace(replacement, true));
            EventManager.AddEventListener(replacement.disableReplacementEventName, () => Replace(replacement, false));
        }
    }

    void Replace(AnimationEventSoundCollectionReplacementEvent replacement, bool state)
    {
        if (state) collectionReplacementMap[replacement.oldCollectionName] = replacement.newCollectionName;
        else collectionReplacementMap.Remove(replacement.oldCollectionName);
    }

    // A replacement is identified by the event that enables it.
    public void EnableReplacementByName(string name) => ReplaceByName(name, true);
    public void DisableReplacementByName(string name) => ReplaceByName(name, false);

    void ReplaceByName(string name, bool state)
    {
        if (replacementEvents.Find(r => r.enableReplacementEventName == name) is { } replacement) Replace(replacement, state);
    }

    /// <summary>Called by clips, with the name of a collection.</summary>
    public void OnAnimationSoundEvent(string collectionName)
    {
        if (idleState != null && (idleState.Enabled && idleState.Weight >= 0.5f || ClipPlayer.EventSource is { } eventSource && eventSource.Weight < minAnimationWeightToTrigger)) return;
        collectionName = collectionReplacementMap.GetValueOrDefault(collectionName, collectionName);
        if (soundCollections.Find(c => c.name == collectionName) is not { sounds.Length: > 0 } collection) return;
        float volume = 1, pitch = 1;
        if (screenPanner.Exists())
        {
            volume = screenPanner.calculatedVolume;
            pitch = screenPanner.calculatedDopplerPitch;
            myAudioSource.pan = screenPanner.calculatedPan;
        }
        myAudioSource.clip = PickSound(collection);
        myAudioSource.pitch = pitch * collection.pitch;
        myAudioSource.volume = volume * baseVolume * collection.volume;
        myAudioSource.Play();
    }

    Sound PickSound(AnimationEventSoundCollection collection)
    {
        int last = lastPlayedClipIndices[collection.name], index = last;
        for (int i = 0; i < MaxAttempts && index == last; i++) index = SharedRandom.Range(0, collection.sounds.Length);
        lastPlayedClipIndices[collection.name] = index;
        return collection.sounds[index];
    }

    /// <summary>Some clips also raise this event for each step. Their footsteps are played elsewhere.</summary>
    public void OnFootstep() { }
}

public class AnimationEventSoundCollection
{
    public string name;
    public float pitch = 1, volume = 1;
    public Sound[] sounds = [];
}

/// <summary>Replaces one collection with another between two events, for example on different ground.</summary>
public class AnimationEventSoundCollectionReplacementEvent
{
    public string enableReplacementEventName, disableReplacementEventName, oldCollectionName, newCollectionName;
}
