namespace Clv;

/// <summary>Crossfades between the sounds of the quay and of the offices, quietens the offices for the organ, and plays the elevator's music and bell.</summary>
public class BureauSounds : VexelBehavior
{
    const float MusicVolume = 0.15f, BellVolume = 0.25f, VolumeDuringOrgan = 0.3f;

    public float elevatorMusicFadeDuration = 3, crossfadeDuration = 5;
    public Sound elevatorMusic, elevatorArriveBell;
    public Spatialized2DSound officeAmbienceSpace;
    public PlayingSound elevatorPlayer;
    Coroutine fade;

    protected override void Start()
    {
        EventManager.AddEventListener("go-inside", GoInside);
        EventManager.AddEventListener("go-outside", GoOutside);
        EventManager.AddEventListener("before-start-pipe-organ", FadeForOrgan);
        EventManager.AddEventListener("elevator-board", StartMusic);
        EventManager.AddEventListener("elevator-open", RingBell);
        EventManager.AddEventListener("elevator-arrive", () => StartFade(elevatorPlayer.FadeOut(elevatorMusicFadeDuration)));
        elevatorPlayer = AudioManager.PlayClip(elevatorMusic, true, MusicVolume, 0, AudioManager.main.sceneMixerGroup);
        elevatorPlayer.Volume = 0;
        // The party arrives on the quay. Wait for the next frame, because the sounds of the scene get their tags only in this one.
        StartCoroutine(TimeUtils.DelayOneFrame(() => AudioManager.SetTagVolume("inside", 0)));
    }

    void GoInside()
    {
        AudioManager.FadeOutTag("outside", crossfadeDuration);
        AudioManager.FadeInTag("inside", crossfadeDuration);
        officeAmbienceSpace.FadeIn(crossfadeDuration);
    }

    void GoOutside()
    {
        AudioManager.FadeOutTag("inside", crossfadeDuration);
        AudioManager.FadeInTag("outside", crossfadeDuration);
        officeAmbienceSpace.FadeOut(crossfadeDuration);
    }

    void FadeForOrgan()
    {
        AudioManager.FadeTagToTarget("inside", crossfadeDuration, VolumeDuringOrgan);
        AudioManager.FadeOutTag("tv-drone", crossfadeDuration);
        officeAmbienceSpace.FadeOut(crossfadeDuration);
    }

    void StartMusic()
    {
        if (BureauMusician.main is { isPerforming: true }) return;
        Subtitler.main.LocAndShowCaption("[cheerful, tinny elevator music]", "Captions.json|36", -1);
        StartFade(elevatorPlayer.FadeIn(elevatorMusicFadeDuration));
    }

    void RingBell()
    {
        if (BureauMusician.main is not { isPerforming: true }) AudioManager.PlayClip(elevatorArriveBell, false, BellVolume);
    }

    void StartFade(IEnumerator<Wait> newFade)
    {
        fade?.Stop();
        fade = StartCoroutine(newFade);
    }
}
