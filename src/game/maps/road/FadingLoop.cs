namespace Clv;

/// <summary>One loop of a place beside the road, always on its way to a volume.</summary>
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

    /// <summary>For places that nobody closes: once it has died away it is over.</summary>
    public void UpdateVolumeUntilSilent()
    {
        UpdateVolume();
        if (player != null && target == 0 && player.Volume <= 0.05f) End();
    }
}
