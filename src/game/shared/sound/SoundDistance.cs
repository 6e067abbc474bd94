namespace Clv;

/// <summary>Scenes are heard in two dimensions: how far a sound is counts only as far as the game says.</summary>
static class SoundDistance
{
    public static Vector3 Listener => AudioManager.main.OrNull()?.audioListener.OrNull()?.Position ?? default;
    public static float ToListener(Vector3 place) => Vector3.Distance(Listener, place);

    /// <summary>0 at the least distance and below, 1 at the greatest and beyond.</summary>
    public static float Normalize(float distance, float least, float greatest) =>
        least == greatest ? 0 : Math.Clamp((distance - least) / (greatest - least), 0, 1);
}
