namespace Clv;

/// <summary>A place on the road map, under the name by which the story remembers it.</summary>
public class OverworldLocation
{
    public string name;
    public Node transform;
}

public enum OverworldBackgroundSound { BusyHighway, CountryRoad }
