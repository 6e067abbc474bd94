using Clv;
using Walks;

namespace Tests;

// Who has no plan drives, too.
public abstract partial class PlayerStage
{
    /// <summary>Where he has got to by a stop on the road.</summary>
    readonly HashSet<string> found = [];

    /// <summary>Drives to any of the stops that are there now, and takes what it offers. False where nobody drives.</summary>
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
        // Another sign of that kind may have been nearer.
        if (!WaitFor(() => Actor.current == stop.actor, 1)) return true;
        string place = stop.destinationSceneName;
        Assert.True(WaitFor(() => Stage.SceneName == place, 30), $"Whoever stops for {place} is in {Stage.SceneName}");
        found.Add(place);
        return true;
    }

    /// <summary>Whoever has had a road map all the time has stopped somewhere by now.</summary>
    protected void ExpectStoppedSomewhere(string begun) => Assert.True(found.Count > 0 || Stage.SceneName != begun || !Stage.First<OverworldLocationList>().Exists(), "He has not got anywhere");

    /// <summary>Where a stop stands on the ring, if it is on this road.</summary>
    static float? AngleOf(TravelToSceneAction way) => way.Get<UnderworldSymbol>() is { } sign && UnderworldTruck.main.OrNull()?.road == sign.road ? sign.time : null;
}
