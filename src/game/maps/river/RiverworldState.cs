namespace Clv;

public enum RiverworldArea { River, Lake }

/// <summary>One part of the journey: what the banks look like from here on, and what happens meanwhile.</summary>
public class RiverworldState
{
    public string id = "";
    public RiverworldArea area;
    /// <summary>Stretches to copy; a lake has them on both sides.</summary>
    public List<Node> riverPrefabs = [];
    /// <summary>One after another, as they are listed; otherwise by chance.</summary>
    public bool sequential;
    /// <summary>The way over the lake.</summary>
    public string lakeRoute = "";
    /// <summary>Follows when a sequential list has been used up.</summary>
    public string nextState = "";
    public TextAsset blocking;
}
