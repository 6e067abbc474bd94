namespace Clv;

/// <summary>Distances between sounds and the listener. The engine plays sounds without a position, so distance only counts where the game applies it.</summary>
static class SoundDistance
{
    public static Vector3 ListenerPosition => AudioManager.main.OrNull()?.audioListener.OrNull()?.Position ?? default;
    public static float ToListener(Vector3 position) => Vector3.Distance(ListenerPosition, position);

    /// <summary>Converts a distance to a fraction: 0 at the minimum, 1 at the maximum.</summary>
    public static float Normalize(float distance, float min, float max) =>
        min == max ? 0 : Math.Clamp((distance - min) / (max - min), 0, 1);
}
