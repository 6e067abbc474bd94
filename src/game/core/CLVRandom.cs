namespace Clv;

/// <summary>Chance that the story can repeat: set the seed, then draw. What is only mood takes <see cref="SharedRandom"/> instead.</summary>
public static class CLVRandom
{
    const int magicNumber = 314159265, primeNumber = 997;
    static int _seed;

    /// <summary>Writing sets the state; reading draws the next one.</summary>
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

    /// <summary>From 0 up to 1, in steps of a hundred-thousandth.</summary>
    public static float value => seed % 100000 / 100000f;

    /// <summary>From min up to below max.</summary>
    public static int Range(int min, int max) => seed % (max - min) + min;
    public static float Range(float min, float max) => (max - min) * value + min;

    /// <summary>A shuffled copy; costs one draw for each element.</summary>
    public static List<T> ShuffleList<T>(IEnumerable<T> list) =>
        list.Select(element => (element, place: value)).ToList().OrderBy(drawn => drawn.place).Select(drawn => drawn.element).ToList();

    public static T Choose<T>(IEnumerable<T> list) => ShuffleList(list)[0];
}
