namespace Clv;

public enum RiverworldArea { River, Lake }

/// <summary>A section of the journey, with its banks and its script.</summary>
public class RiverworldState
{
    public string id = "";
    public RiverworldArea area;
    /// <summary>Segments of river to copy. Those of a lake are placed on both sides of it.</summary>
    public List<Node> riverPrefabs = [];
    /// <summary>Whether the segments follow in the listed order. Otherwise, the order is random.</summary>
    public bool sequential;
    /// <summary>Name of the route across the lake.</summary>
    public string lakeRoute = "";
    /// <summary>The section that follows when all segments of a sequential list have been used.</summary>
    public string nextState = "";
    public TextAsset blocking;
}
