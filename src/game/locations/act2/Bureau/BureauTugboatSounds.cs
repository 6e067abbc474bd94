namespace Clv;

/// <summary>Fog horn and motor of the tugboat, which are heard before it is seen. The node needs two sound sources: the first plays the horn, the second the motor.</summary>
public class BureauTugboatSounds : VexelBehavior
{
    public Sound foghornClip, motorClip;
    public float foghornVolume = 1;
    /// <summary>The motor's largest volume.</summary>
    public float motorVolume = 1;
    /// <summary>Change of the motor's volume per second.</summary>
    public float fadeSpeed = 0.033f;
    public float targetMotorVolume;
    SoundSource foghorn, motor;

    protected override void Start()
    {
        var sources = node.GetAll<SoundSource>();
        foghorn = PrepareSource(sources[0], foghornClip, false);
        motor = PrepareSource(sources[1], motorClip, true);
        EventManager.AddEventListener("start-tugboat-sounds", () => StartCoroutine(Approach()));
        EventManager.AddEventListener("fade-water-and-motor", FadeOut);
    }

    static SoundSource PrepareSource(SoundSource source, Sound clip, bool loop)
    {
        source.Stop();
        (source.clip, source.loop, source.playOnStart, source.volume) = (clip, loop, false, 0);
        return source;
    }

    void FadeOut()
    {
        targetMotorVolume = 0;
        fadeSpeed = 0.125f;
        AudioManager.FadeOutTag("water", 8);
    }

    protected override void Update() => motor.volume = Motion.MoveTowards(motor.volume, targetMotorVolume, fadeSpeed * Clock.Delta);

    IEnumerator<Wait> Approach()
    {
        AudioManager.FadeOutTag("ending-fadeout", 34);
        motor.Play();
        targetMotorVolume = motorVolume;
        yield return Wait.Seconds(2);
        PlayFoghorn(0.4f);
        yield return Wait.Seconds(29);
        PlayFoghorn(1);
    }

    void PlayFoghorn(float volumeFactor)
    {
        foghorn.volume = volumeFactor * foghornVolume;
        foghorn.Play();
    }
}
