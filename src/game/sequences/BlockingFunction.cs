namespace Clv;

/// <summary>Lines under a name, with places for arguments.</summary>
public class BlockingFunction
{
    public string name;
    public List<string> args = [];
    public List<string> body = [];
}

/// <summary>"&amp;x,y,z" or "&amp;x,y,z,degrees".</summary>
public class BlockingPlacement
{
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;
}
