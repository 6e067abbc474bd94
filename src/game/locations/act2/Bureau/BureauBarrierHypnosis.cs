namespace Clv;

/// <summary>Once the player character has stayed in this volume for a while, a hypnotic sound replaces the clicks of the barrier until it has played.</summary>
public class BureauBarrierHypnosis : VexelBehavior
{
    const float FadeDuration = 15, ClipDuration = 51;

    public Sound hypnoClickClip;
    /// <summary>Seconds in the volume before the sound starts.</summary>
    public float waitTime = 1;
    public float timer;
    public bool triggered, havePlayer;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player") return;
        havePlayer = true;
        timer = 0;
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") havePlayer = false;
    }

    protected override void Update()
    {
        if (!havePlayer || triggered) return;
        timer += Clock.Delta;
        if (timer >= waitTime) StartCoroutine(PlayHypnoticSound());
    }

    IEnumerator<Wait> PlayHypnoticSound()
    {
        triggered = true;
        DebugManager.Log("hypno start");
        var sound = AudioManager.PlayClip(hypnoClickClip, false, 1);
        sound.Volume = 0;
        StartCoroutine(sound.FadeIn(FadeDuration));
        AudioManager.FadeOutTag("clicks", FadeDuration);
        yield return Wait.Seconds(ClipDuration - FadeDuration);
        DebugManager.Log("hypno end");
        AudioManager.FadeInTag("clicks", FadeDuration);
    }
}
