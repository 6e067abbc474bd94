/*
 * Draws at random in three ways: from a list that holds copies of its items, from a dictionary of
 * float weights, and by shuffling a list. WeightedRandomList turns weights into copies, so one
 * index drawn over the copies, or over those that pass a filter, respects the weights. Its
 * removing draws take out every copy of the result through Remove.
 */
namespace Clv;

/// <summary>Contains each item as many times as its weight. Draws with <see cref="CLVRandom"/>.</summary>
public class WeightedRandomList<T>
{
    public class NothingMatchesFilterException : Exception;

    readonly List<T> items = [];

    public void Add(T item, int weight)
    {
        // A weight of 0 or less adds no copy, so such an item does not count as present here
        // afterwards.
        if (items.Contains(item)) throw new Exception("Behavior for identical duplicates in WeightedRandomList is undefined.");
        for (int i = 0; i < weight; i++) items.Add(item);
    }

    public T GetRandomItem()
    {
        if (items.Count == 0) throw new Exception("Tried to get a random element from an empty WeightedRandomList.");
        return items[CLVRandom.Range(0, items.Count)];
    }

    public T GetRandomItem(Predicate<T> filter)
    {
        var passing = items.FindAll(filter);
        if (passing.Count == 0) throw new NothingMatchesFilterException();
        return passing[CLVRandom.Range(0, passing.Count)];
    }

    public T GetRandomItemAndRemove() => RemoveAndReturn(GetRandomItem());
    public T GetRandomItemAndRemove(Predicate<T> filter) => RemoveAndReturn(GetRandomItem(filter));
    public void Remove(T item) => items.RemoveAll(other => EqualityComparer<T>.Default.Equals(other, item));
    public List<T> CopyList() => [.. items];
    public bool Any(Predicate<T> filter) => items.Exists(filter);

    /// <summary>Returns a new list with the same items.</summary>
    public WeightedRandomList<T> Copy()
    {
        var copy = new WeightedRandomList<T>();
        copy.items.AddRange(items);
        return copy;
    }

    T RemoveAndReturn(T item)
    {
        Remove(item);
        return item;
    }
}

public static class WeightedRandom
{
    /// <summary>Returns a random key, each with a probability in proportion to its weight. Draws with <see cref="SharedRandom"/>.</summary>
    public static T Select<T>(IReadOnlyDictionary<T, float> weights)
    {
        var sorted = weights.OrderBy(pair => pair.Value).ToList();
        // With weights of 1 and 3 and a draw of 2.5, the first key fails (2.5 is not below 1), 1.5
        // remains, and the second key is returned.
        float remaining = SharedRandom.Range(0, weights.Values.Sum());
        foreach (var (key, weight) in sorted)
        {
            if (remaining < weight) return key;
            remaining -= weight;
        }
        // Reached when rounding, or a draw equal to the sum, leaves a remainder after the last
        // weight. The key with the largest weight is then returned.
        return sorted[^1].Key;
    }
}

public static class ListUtils
{
    /// <summary>Shuffles in place. Draws with <see cref="SharedRandom"/>.</summary>
    public static void Shuffle<T>(IList<T> list)
    {
        for (int n = list.Count; n > 1;)
        {
            // The old n bounds the draw, and the decremented n is the last unshuffled index. Three
            // items swap index 2 first, then index 1.
            int k = SharedRandom.Range(0, n--);
            (list[n], list[k]) = (list[k], list[n]);
        }
    }
}
