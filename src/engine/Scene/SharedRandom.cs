namespace Engine;

/// <summary>Random numbers for the game. Tests seed them.</summary>
public static class SharedRandom
{
    static Random random = new();

    public static void Seed(int seed) => random = new Random(seed);

    /// <summary>From 0 to 1, both included.</summary>
    public static float Value => (float)(random.Next(1 << 24) / (double)((1 << 24) - 1));
    /// <summary>Returns a number between two others, both included.</summary>
    public static float Range(float low, float high) => low + (high - low) * Value;
    /// <summary>Returns a whole number from <paramref name="low"/> up to, but not including, <paramref name="high"/>; <paramref name="low"/> if the range is empty.</summary>
    public static int Range(int low, int high) => high <= low ? low : random.Next(low, high);
    public static T Pick<T>(IReadOnlyList<T> list) => list[Range(0, list.Count)];
}
