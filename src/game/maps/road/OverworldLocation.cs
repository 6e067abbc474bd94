namespace Clv;

/// <summary>A location on the road map, with the name under which it is saved.</summary>
public class OverworldLocation
{
    public string name;
    public Node transform;
}

public enum OverworldBackgroundSound { BusyHighway, CountryRoad }
