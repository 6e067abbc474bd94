namespace Clv;

/// <summary>Random numbers for the story: the same seed leads to the same numbers. For effects that need not be repeated, use <see cref="SharedRandom"/>.</summary>
public static class CLVRandom
{
    const int magicNumber = 314159265, primeNumber = 997;
    static int _seed;

    /// <summary>Setting it sets the state of the generator. Reading it draws the next number.</summary>
    public static int seed
    {
        get
        {
            unchecked
            {
                int next = primeNumber * _seed + magicNumber;
                return _seed = next < 0 ? -next : next;
            }
        }
        set => _seed = value;
    }

    /// <summary>From 0 to below 1, in steps of 0.00001.</summary>
    public static float value => seed % 100000 / 100000f;

    /// <summary>Returns a number from <paramref name="min"/> to below <paramref name="max"/>.</summary>
    public static int Range(int min, int max) => seed % (max - min) + min;
    public static float Range(float min, float max) => (max - min) * value + min;

    /// <summary>Returns a shuffled copy. Draws one number for each element.</summary>
    public static List<T> ShuffleList<T>(IEnumerable<T> list) =>
        list.Select(element => (element, sortKey: value)).ToList().OrderBy(entry => entry.sortKey).Select(entry => entry.element).ToList();

    public static T Choose<T>(IEnumerable<T> list) => ShuffleList(list)[0];
}
