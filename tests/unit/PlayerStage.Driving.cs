using Clv;
using Walks;

namespace Tests;

// Random driving on the maps.
public abstract partial class PlayerStage
{
    /// <summary>Scenes that the player has reached from a stop on the road.</summary>
    readonly HashSet<string> reachedScenes = [];

    /// <summary>Tries to drive to a random stop and to enter its scene. Returns false if there are no stops.</summary>
    bool TryDriveToRandomStop(Random random)
    {
        var stops = Stage.FindAll<TravelToSceneAction>().FindAll(action => action.IsActive && (action is OverworldLoadSceneAction || GetAngle(action) != null));
        if (stops.Count == 0) return false;
        var stop = stops[random.Next(stops.Count)];
        if (!IsFree) return true;
        if (GetAngle(stop) is { } angle) UnderworldTruck.main.targetTime = angle;
        else Marker.main.Drop(stop.node.Position, true);
        WaitFor(() => !IsFree || stop.actor.tab?.GetVisibleState() == true, 60);
        Stage.Play(0.5f);
        if (!IsFree || ScreenContent.FindText(stop.symbol) is not { } symbolPosition) return true;
        Tap(symbolPosition);
        // The tap may have hit another tab with the same symbol.
        if (!WaitFor(() => Actor.current == stop.actor, 1)) return true;
        string destination = stop.destinationSceneName;
        Assert.True(WaitFor(() => Stage.SceneName == destination, 30), $"Stopping for {destination} has led to {Stage.SceneName}");
        reachedScenes.Add(destination);
        return true;
    }

    /// <summary>Fails if the player is still on the road map <paramref name="firstScene"/> and has not reached any stop meanwhile.</summary>
    protected void ExpectStoppedSomewhere(string firstScene) => Assert.True(reachedScenes.Count > 0 || Stage.SceneName != firstScene || !Stage.FindFirst<OverworldLocationList>().Exists(), "The player has not reached any stop");

    /// <summary>Returns the position of a stop on the truck's underground road, in degrees, or null for other stops.</summary>
    static float? GetAngle(TravelToSceneAction action) => action.Get<UnderworldSymbol>() is { } symbol && UnderworldTruck.main.OrNull()?.road == symbol.road ? symbol.time : null;
}
