namespace Clv;

/// <summary>One way on from the end of a road: the first whose condition holds is taken.</summary>
public class OverworldWayOn
{
    public string condition = "";
    public Node place;
}

/// <summary>Beside an actor at the end of a road. After the talk the truck turns round and drives, with more haste than usual, to where the story goes on. Who taps the map has the wheel again.</summary>
public class OverworldWayBack : VexelBehavior
{
    const float Haste = 2;
    /// <summary>From here on it slows down.</summary>
    const float Braking = 3;

    public List<OverworldWayOn> ways = [];

    void OnActionRelease(string symbol)
    {
        if (ways.Find(way => GameStateManager.CheckCondition(way.condition, true)) is { } way) Run(DriveTo(way.place));
    }

    static IEnumerator<Wait> DriveTo(Node place)
    {
        yield return Wait.Until(() => Marker.main.unlocked && !Actor.current.Exists());
        Marker.main.Drop(place.Position, true);
        var (truck, goal) = (Marker.main.follower, Marker.main.target);
        float usual = truck.speed;
        truck.speed *= Haste;
        yield return Wait.Until(() => Marker.main.target != goal || Vector3.Distance(truck.node.Position, goal) < Braking);
        truck.speed = usual;
    }
}
