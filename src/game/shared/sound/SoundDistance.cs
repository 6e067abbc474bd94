namespace Clv;

/// <summary>Distances between sounds and the listener. The engine plays sounds without a position, so distance only counts where the game applies it.</summary>
static class SoundDistance
{
    public static Vector3 Listener => AudioManager.main.OrNull()?.audioListener.OrNull()?.Position ?? default;
    public static float ToListener(Vector3 place) => Vector3.Distance(Listener, place);

    /// <summary>0 at the minimum distance or nearer, 1 at the maximum distance or farther away.</summary>
    public static float Normalize(float distance, float least, float greatest) =>
        least == greatest ? 0 : Math.Clamp((distance - least) / (greatest - least), 0, 1);
}
