namespace Clv;

/// <summary>The hum of the lights, the clicks with which they go out, and the organ, during which everything else is silent.</summary>
public class StorageAudio : VexelBehavior
{
    /// <summary>Tag of all sounds that need electricity.</summary>
    public const string PowerTag = "power";
    const float HumVolume = 0.05f, ClickGrowth = 1.8f;

    public Sound lightHum, lightSwitchOffSound;
    public LocalSound organPlayer;
    public float lightSwitchPitch = 0.5f, lightSwitchVolume = 0.05f;
    public PlayingSound humPlayer;

    protected override void Start()
    {
        humPlayer = AudioManager.PlayClip(lightHum, true, HumVolume);
        humPlayer.tags.Add(PowerTag);
        EventManager.AddEventListener("switch-off-single-light", PlayClick);
        EventManager.AddEventListener("lights-off", () => humPlayer.Volume = 0);
        EventManager.AddEventListener("lights-on", () => humPlayer.Volume = HumVolume);
        EventManager.AddEventListener("play-organ", PlayOrgan);
        EventManager.AddEventListener("raverav-come-back", EndOrgan);
    }

    /// <summary>Each click is louder than the one before. Volume and vibration are limited to 1.</summary>
    void PlayClick()
    {
        AudioManager.PlayClip(lightSwitchOffSound, false, MathF.Min(lightSwitchVolume, 1)).Pitch = lightSwitchPitch;
        lightSwitchVolume *= ClickGrowth;
        float rumble = MathF.Min(lightSwitchVolume, 1);
        StartCoroutine(Gamepad.AnimateVibrations([rumble, 0], [rumble, 0], [0.05f, 0.25f], false));
    }

    void PlayOrgan()
    {
        organPlayer.player.Volume = organPlayer.player.baseVolume;
        organPlayer.player.Play();
        AudioManager.FadeOutTag("organ", 8, true);
        Subtitler.main.LocAndShowCaptionAfterDelay(3, "[recording of organ music plays]", "Captions.json|45");
    }

    void EndOrgan()
    {
        AudioManager.FadeInTag("organ", 8, true);
        StartCoroutine(organPlayer.player.FadeOut(16));
    }
}
