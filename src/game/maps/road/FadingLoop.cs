namespace Clv;

/// <summary>A looping sound, whose volume gradually approaches a target.</summary>
public class FadingLoop(float rate)
{
    public PlayingSound PlayingSound;
    public float TargetVolume;

    public void Begin(Sound clip)
    {
        PlayingSound ??= AudioManager.PlayClip(clip, true, 1);
        if (PlayingSound != null) PlayingSound.Volume = 0;
    }

    public void End()
    {
        if (PlayingSound != null) AudioManager.StopSound(PlayingSound);
        PlayingSound = null;
    }

    public void UpdateVolume()
    {
        if (PlayingSound != null) PlayingSound.Volume = Lerp.Linear(PlayingSound.Volume, TargetVolume, rate * Clock.Delta);
    }

    /// <summary>Also stops the sound once it has faded out, for callers that never call <see cref="End"/>.</summary>
    public void UpdateVolumeUntilSilent()
    {
        UpdateVolume();
        if (PlayingSound != null && TargetVolume == 0 && PlayingSound.Volume <= 0.05f) End();
    }
}
