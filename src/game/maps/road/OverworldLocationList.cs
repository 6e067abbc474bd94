namespace Clv;

/// <summary>Places the truck at its saved location, together with the motorcycle.</summary>
public class OverworldLocationList : VexelBehavior
{
    public Node truck, bike;
    public List<OverworldLocation> locations = [];
    public Dictionary<string, Node> locationMap = [];
    public bool overrideLocation;
    public string debugLocation;

    protected override void Start() => StartCoroutine(TimeUtils.DelayOneFrame(PlaceTruck));

    void PlaceTruck()
    {
        foreach (var location in locations) locationMap[location.name] = location.transform;
        string name = overrideLocation && DebugManager.Debug ? debugLocation : GameStateManager.GetGameVar("overworld-location").ToString();
        if (name == "breakdown") SetAfterBreakdownLocation();
        else truck.Position = GetPosition(name);
        Marker.main.Warp(truck.Position);
        if (bike.Exists())
        {
            var agent = bike.Get<NavAgent>();
            agent.enabled = false;
            bike.Position = truck.Position;
            agent.enabled = true;
        }
        OverworldRoadmapCameraControl.main.OrNull()?.SetPosition(truck.Position);
    }

    /// <summary>Returns a location's position. For an unknown name it is that of the first location, so that the truck is on a road in any case.</summary>
    Vector3 GetPosition(string name)
    {
        if (locationMap.TryGetValue(name, out var location)) return location.Position;
        Log.Warning($"The road map has no location \"{name}\", so the truck starts at the first one");
        return locations[0].transform.Position;
    }

    public void SetAfterBreakdownLocation() =>
        truck.Position = GetBreakdownPosition() ?? GetPosition("breakdown-position: " + GameStateManager.GetGameVar("breakdown-position"));

    /// <summary>Returns where the truck has broken down. Null if it has not, or if the saved text is invalid.</summary>
    public static Vector3? GetBreakdownPosition()
    {
        var parts = GameStateManager.GetGameVar("breakdown-position").ToString().Replace("|", "").Split(',');
        if (parts.Length < 3) return null;
        var numbers = new float[3];
        for (int i = 0; i < 3; i++)
            if (!float.TryParse(parts[i], System.Globalization.CultureInfo.InvariantCulture, out numbers[i]) || !float.IsFinite(numbers[i])) return null;
        return new Vector3(numbers[0], numbers[1], numbers[2]);
    }
}
