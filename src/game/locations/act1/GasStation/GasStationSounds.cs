/*
 * Plays looping surface ambience and, with power, a basement hum, and cross-fades them by the tags
 * "surface" and "basement" when the level changes. Other sounds with these tags, such as the
 * traffic's, fade along. The hallway story fades only the surface.
 */
namespace Clv;

/// <summary>Ambience on the surface and in the basement, and music when Ravida first comes up after the power has been restored.</summary>
public class GasStationSounds : VexelBehavior
{
    public Sound surfaceAmbience, basementPowerOnSounds, ambientMusic;
    public float surfaceAmbienceVolume = 0.05f;
    public float fadeDuration = 2;
    PlayingSound basementNoise;
    bool ambientMusicStarted;

    static bool HasPower => GameStateManager.CheckCondition("reset-circuit-breaker", false);

    protected override void Start()
    {
        AudioManager.PlayClip(surfaceAmbience, true, surfaceAmbienceVolume)?.tags.Add("surface");
        EventManager.AddEventListener("enter-gas-station-basement", () => CrossFade("surface", "basement"));
        EventManager.AddEventListener("exit-gas-station-basement", () =>
        {
            CrossFade("basement", "surface");
            // The flag is set only when StartMusic runs, so leaving twice within the 2 seconds can
            // queue two calls. StartMusic checks it again.
            if (HasPower && !ambientMusicStarted) StartCoroutine(TimeUtils.Delay(StartMusic, 2));
        });
        EventManager.AddEventListener("reset-circuit-breaker", StartHum);
        EventManager.AddEventListener("start-hallway-story", () => AudioManager.FadeOutTag("surface", 6));
        EventManager.AddEventListener("end-hallway-story", () => AudioManager.FadeInTag("surface", 4));
    }

    void CrossFade(string fromTag, string toTag)
    {
        AudioManager.FadeOutTag(fromTag, fadeDuration);
        // Started before the fade-in, so that a sound tagged "basement" exists when that tag is
        // faded in.
        if (HasPower) StartHum();
        AudioManager.FadeInTag(toTag, fadeDuration);
    }

    void StartHum()
    {
        // One hum is kept and reused. If PlayClip returned null, the next call tries again.
        if (basementNoise != null) return;
        basementNoise = AudioManager.PlayClip(basementPowerOnSounds, true, 0.05f);
        basementNoise?.tags.Add("basement");
    }

    void StartMusic()
    {
        if (ambientMusicStarted) return;
        ambientMusicStarted = true;
        // Fades in over 6 seconds, up to the volume passed to PlayClip.
        if (AudioManager.PlayClip(ambientMusic, false, 0.3f) is { } music) StartCoroutine(SoundUtils.FadeAudioSource(music.source, 0, 0.3f, 6));
    }
}
