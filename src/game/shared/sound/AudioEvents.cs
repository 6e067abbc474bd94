namespace Clv;

/// <summary>Starts the node's sound at a random position, so that similar sounds do not play in unison.</summary>
public class AudioRandomPositionAtStart : VexelBehavior
{
    protected override void Start()
    {
        if (myAudioSource.OrNull()?.clip != null) myAudioSource.time = SharedRandom.Range(0, myAudioSource.clip.length);
    }
}

/// <summary>Switches the node's sound sources on and off on events.</summary>
public class AudioToggleOnEvent : VexelBehavior
{
    public string enableEvent, disableEvent;

    protected override void Start()
    {
        EventManager.AddEventListener(enableEvent, () => Toggle(true));
        EventManager.AddEventListener(disableEvent, () => Toggle(false));
    }

    void Toggle(bool state)
    {
        foreach (var source in node.GetAll<SoundSource>()) source.enabled = state;
    }
}

/// <summary>Plays, pauses and stops the node's sound source on events.</summary>
public class PlayAudioOnEvent : VexelBehavior
{
    public string eventName, stopEventName, pauseEventName;

    protected override void Start()
    {
        AddListener(eventName, () => myAudioSource.Play());
        AddListener(pauseEventName, () => myAudioSource.Pause());
        AddListener(stopEventName, () => myAudioSource.Stop());
    }

    static void AddListener(string name, Action action)
    {
        if (!string.IsNullOrEmpty(name)) EventManager.AddEventListener(name, action);
    }
}
