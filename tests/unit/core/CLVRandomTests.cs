/*
 * Checks that the random generator repeats its results for a given seed, and that a weighted list
 * picks and removes items by weight. The seed is shared static state and reading it also advances
 * it, so each expected number depends on how many draws came before.
 */
using Clv;

namespace Tests.Core;

public class CLVRandomTests : TestStage
{
    [Fact]
    public void SameSeedRepeatsNumbers()
    {
        CLVRandom.seed = 0;
        Assert.Equal([314159265, 1666138, 1975298851], new[] { CLVRandom.seed, CLVRandom.seed, CLVRandom.seed });
        CLVRandom.seed = 5000;
        Assert.Equal([2, 0, 0], new[] { CLVRandom.Range(0, 3), CLVRandom.Range(0, 3), CLVRandom.Range(0, 3) });
        // Starting again from 0, two draws for two elements leave the third number of the first
        // check as the next one.
        CLVRandom.seed = 0;
        Assert.Equal(["a", "b"], CLVRandom.ShuffleList(["a", "b"]));
        // A shuffle draws one number for each element.
        Assert.Equal(1975298851, CLVRandom.seed);
    }

    [Fact]
    public void WeightedListContainsItemsByWeight()
    {
        var list = new WeightedRandomList<string>();
        list.Add("common", 3);
        list.Add("rare", 1);
        Assert.Equal(["common", "common", "common", "rare"], list.CopyList());
        Assert.Equal("Behavior for identical duplicates in WeightedRandomList is undefined.", Assert.Throws<Exception>(() => list.Add("rare", 2)).Message);
        // Removal takes out all three entries that the weight of 3 created.
        Assert.Equal("common", list.GetRandomItemAndRemove(item => item.StartsWith('c')));
        Assert.Equal(["rare"], list.CopyList());
        Assert.Throws<WeightedRandomList<string>.NothingMatchesFilterException>(() => list.GetRandomItem(item => item == "common"));
    }
}
