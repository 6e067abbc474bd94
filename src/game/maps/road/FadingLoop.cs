namespace Clv;

/// <summary>A looping sound, whose volume gradually approaches a target.</summary>
public class FadingLoop(float rate)
{
    public PlayingSound player;
    public float target;

    public void Begin(Sound clip)
    {
        player ??= AudioManager.PlayClip(clip, true, 1);
        if (player != null) player.Volume = 0;
    }

    public void End()
    {
        if (player != null) AudioManager.StopSound(player);
        player = null;
    }

    public void UpdateVolume()
    {
        if (player != null) player.Volume = Lerp.Linear(player.Volume, target, rate * Clock.Delta);
    }

    /// <summary>Also stops the sound once it has faded out, for callers that never call <see cref="End"/>.</summary>
    public void UpdateVolumeUntilSilent()
    {
        UpdateVolume();
        if (player != null && target == 0 && player.Volume <= 0.05f) End();
    }
}
