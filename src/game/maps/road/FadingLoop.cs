namespace Clv;

/// <summary>A looping sound, whose volume gradually approaches a target.</summary>
public class FadingLoop(float rate)
{
    public PlayingSound playingSound;
    public float targetVolume;

    public void Begin(Sound clip)
    {
        playingSound ??= AudioManager.PlayClip(clip, true, 1);
        if (playingSound != null) playingSound.Volume = 0;
    }

    public void End()
    {
        if (playingSound != null) AudioManager.StopSound(playingSound);
        playingSound = null;
    }

    public void UpdateVolume()
    {
        if (playingSound != null) playingSound.Volume = Lerp.Linear(playingSound.Volume, targetVolume, rate * Clock.Delta);
    }

    /// <summary>Also stops the sound once it has faded out, for callers that never call <see cref="End"/>.</summary>
    public void UpdateVolumeUntilSilent()
    {
        UpdateVolume();
        if (playingSound != null && targetVolume == 0 && playingSound.Volume <= 0.05f) End();
    }
}
