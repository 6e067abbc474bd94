namespace Clv;

/// <summary>A tape loop that needs the power of the tram's light: it only turns, and plays its song, while the light is off.</summary>
public class DavivurMineTapeLoop : VexelBehavior
{
    /// <summary>Rate at which the pitch approaches its target, per second.</summary>
    const float PitchAdjustRate = 8;
    /// <summary>Volume of the song at its normal pitch.</summary>
    const float VolumePerPitch = 0.5f;
    /// <summary>Distance from the listener, in metres, up to which the song has its full volume.</summary>
    const float FullVolumeDistance = 10;
    /// <summary>Distance from the listener, in metres, from which the song is silent.</summary>
    const float SilentDistance = 34;

    public DavivurMineTramLight tramLight;
    public Node loop, reel1, reel2;
    /// <summary>Turns of the reels per second while the light is off. At 0.5, the song has its normal pitch.</summary>
    public float speed = 1;
    /// <summary>Smooth time in seconds with which the tape follows the light.</summary>
    public float damping = 1;
    /// <summary>Distance by which the splices of the tape move during one turn of the reels. 1 is the distance between two splices.</summary>
    public float loopTimeScale = 1;
    /// <summary>Seconds between random drops in pitch, and the largest drop.</summary>
    public float audioDuckChangeTime = 0.5f, audioDuckChangeAmount = 0.15f;
    public TextAsset afterHearingTapeConversation;
    public Actor tapeActor;
    /// <summary>Turns of the reels so far.</summary>
    public float time;
    public float lightIntensity;
    public float targetAudioPitch = 1;
    public float randomDuck;
    public bool hasPlayer, captionShown;
    SongSubtitles subtitles;
    List<SoundSource> sources;
    Renderer tape;
    float lightVelocity;

    protected override void Start()
    {
        StartCoroutine(VaryPitch());
        sources = node.GetAll<SoundSource>();
        subtitles = Get<SongSubtitles>();
        tape = loop.Get<Renderer>();
        EventManager.AddEventListener("tram-light-on", StartTapeConversation);
        EventManager.AddEventListener("after-hearing-tape-done", () =>
        {
            EventManager.TriggerEvent("actor-release");
            GameStateManager.Save();
        });
    }

    IEnumerator<Wait> VaryPitch()
    {
        while (true)
        {
            randomDuck = SharedRandom.Value * audioDuckChangeAmount;
            yield return Wait.Seconds(audioDuckChangeTime);
        }
    }

    void StartTapeConversation()
    {
        // The caption marks the moment from which the song can be heard. Before that, the conversation has nothing to refer to.
        if (!hasPlayer || !captionShown || !GameStateManager.CheckCondition("!davivur-mine-found-tape-player")) return;
        tapeActor.tabEnabled = false;
        StartCoroutine(Conversations.Play(afterHearingTapeConversation));
        EventManager.TriggerEvent("actor-lock");
    }

    void OnTriggerEnter(Collider other) => hasPlayer |= other.node.tag == "Player";
    void OnTriggerExit(Collider other) => hasPlayer &= other.node.tag != "Player";

    protected override void LateUpdate()
    {
        lightIntensity = Maths.DampedSpring(lightIntensity, tramLight.toggleMultiplier, ref lightVelocity, damping);
        time += (1 - lightIntensity) * Clock.Delta * speed;
        reel1.LocalEuler = reel1.LocalEuler with { Y = time * 360 };
        reel2.LocalEuler = reel2.LocalEuler with { Y = time * 360 };
        tape.material.Set("_TimeOffset", loopTimeScale * time);
        if (sources.Count == 0) return;

        targetAudioPitch = (1 - lightIntensity) * speed * 2 - randomDuck;
        ShowCaptionOnce();
        if (subtitles != null) subtitles.enabled = hasPlayer;
        float distanceVolume = 1 - SoundDistance.Normalize(SoundDistance.ToListener(node.Position), FullVolumeDistance, SilentDistance);
        foreach (var source in sources)
        {
            source.pitch = MathF.Max(source.pitch + (targetAudioPitch - source.pitch) * Math.Clamp(PitchAdjustRate * Clock.Delta, 0, 1), 0);
            source.volume = source.pitch * VolumePerPitch * distanceVolume;
        }
    }

    /// <summary>Shows the caption once for each time that the light is off, as soon as the player character is here.</summary>
    void ShowCaptionOnce()
    {
        if (!captionShown && tramLight.toggleMultiplier == 0 && hasPlayer)
        {
            Subtitler.main.LocAndShowCaption("[tape recorder unsteadily plays an old mining song]", "Captions.json|9", -1);
            captionShown = true;
        }
        if (tramLight.toggleMultiplier == 1) captionShown = false;
    }
}
