using Clv;

namespace Tests.Core;

public class CLVRandomTests : TestStage
{
    [Fact]
    public void ASeedAlwaysLeadsToTheSameDraws()
    {
        CLVRandom.seed = 0;
        Assert.Equal([314159265, 1666138, 1975298851], new[] { CLVRandom.seed, CLVRandom.seed, CLVRandom.seed });
        CLVRandom.seed = 5000;
        Assert.Equal([2, 0, 0], new[] { CLVRandom.Range(0, 3), CLVRandom.Range(0, 3), CLVRandom.Range(0, 3) });
        CLVRandom.seed = 0;
        Assert.Equal(["a", "b"], CLVRandom.ShuffleList(["a", "b"]));
        // A shuffle draws one number for each element.
        Assert.Equal(1975298851, CLVRandom.seed);
    }

    [Fact]
    public void ABagHoldsThingsAsOftenAsTheyWeigh()
    {
        var bag = new WeightedRandomList<string>();
        bag.Add("common", 3);
        bag.Add("rare", 1);
        Assert.Equal(["common", "common", "common", "rare"], bag.CopyList());
        Assert.Equal("Behavior for identical duplicates in WeightedRandomList is undefined.", Assert.Throws<Exception>(() => bag.Add("rare", 2)).Message);
        Assert.Equal("common", bag.GetRandomItemAndRemove(item => item.StartsWith('c')));
        Assert.Equal(["rare"], bag.CopyList());
        Assert.Throws<WeightedRandomList<string>.NothingMatchesFilterException>(() => bag.GetRandomItem(item => item == "common"));
    }
}
