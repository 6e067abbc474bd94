namespace Clv;

/// <summary>Puts the truck where the story left it.</summary>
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
        else truck.Position = Place(name);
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

    /// <summary>An unknown place is the first one: better a wrong stop than no road.</summary>
    Vector3 Place(string name)
    {
        if (locationMap.TryGetValue(name, out var place)) return place.Position;
        Log.Warning($"The road map has no place \"{name}\"");
        return locations[0].transform.Position;
    }

    public void SetAfterBreakdownLocation() =>
        truck.Position = BreakdownPosition() ?? Place("breakdown-position: " + GameStateManager.GetGameVar("breakdown-position"));

    /// <summary>Where the truck gave out; null before that, or when nobody can read it.</summary>
    public static Vector3? BreakdownPosition()
    {
        var parts = GameStateManager.GetGameVar("breakdown-position").ToString().Replace("|", "").Split(',');
        if (parts.Length < 3) return null;
        var numbers = new float[3];
        for (int i = 0; i < 3; i++)
            if (!float.TryParse(parts[i], System.Globalization.CultureInfo.InvariantCulture, out numbers[i]) || !float.IsFinite(numbers[i])) return null;
        return new Vector3(numbers[0], numbers[1], numbers[2]);
    }
}
