using Clv;
using Walks;

namespace Tests;

// Random driving on the maps.
public abstract partial class PlayerStage
{
    /// <summary>Scenes that the player has reached from a stop on the road.</summary>
    readonly HashSet<string> found = [];

    /// <summary>Drives to a random stop and takes what it offers. Returns false if there are no stops.</summary>
    bool DrivesSomewhere(Random random)
    {
        var stops = Stage.All<TravelToSceneAction>().FindAll(way => way.IsActive && (way is OverworldLoadSceneAction || AngleOf(way) != null));
        if (stops.Count == 0) return false;
        var stop = stops[random.Next(stops.Count)];
        if (!IsFree) return true;
        if (AngleOf(stop) is { } angle) UnderworldTruck.main.targetTime = angle;
        else Marker.main.Drop(stop.node.Position, true);
        WaitFor(() => !IsFree || stop.actor.tab?.GetVisibleState() == true, 60);
        Stage.Play(0.5f);
        if (!IsFree || ScreenContent.FindText(stop.symbol) is not { } sign) return true;
        Tap(sign);
        // Another tab with the same symbol may have been nearer.
        if (!WaitFor(() => Actor.current == stop.actor, 1)) return true;
        string place = stop.destinationSceneName;
        Assert.True(WaitFor(() => Stage.SceneName == place, 30), $"Stopping for {place} has led to {Stage.SceneName}");
        found.Add(place);
        return true;
    }

    /// <summary>Fails if the player has had a road map all the time without reaching a stop.</summary>
    protected void ExpectStoppedSomewhere(string begun) => Assert.True(found.Count > 0 || Stage.SceneName != begun || !Stage.First<OverworldLocationList>().Exists(), "The player has not reached any stop");

    /// <summary>Returns the angle of a stop on the underground ring, or null if it is not on this road.</summary>
    static float? AngleOf(TravelToSceneAction way) => way.Get<UnderworldSymbol>() is { } sign && UnderworldTruck.main.OrNull()?.road == sign.road ? sign.time : null;
}
