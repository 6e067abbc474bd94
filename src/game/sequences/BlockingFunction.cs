namespace Clv;

/// <summary>A named list of script lines with parameters.</summary>
public class BlockingFunction
{
    public string name;
    public List<string> args = [];
    public List<string> body = [];
}

/// <summary>Written as "&amp;x,y,z" or "&amp;x,y,z,degrees".</summary>
public class BlockingPlacement
{
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;
}
