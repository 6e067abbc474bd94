/*
 * Finds the nodes of a scene by name through the singleton, using a dictionary that Create builds
 * from the list; later changes to the list count only after Remap.
 */
namespace Clv;

/// <summary>Named positions of a scene, for its code.</summary>
public class Places : VexelBehavior
{
    [Singleton] public static Places main;

    public List<Node> transforms = [];
    public Dictionary<string, Node> lookup = [];

    public static Dictionary<string, Node> t => main.lookup;
    public static Vector3 P(string name) => t[name].Position;
    public static Vector3 F(string name) => t[name].Forward;
    public static Vector3 E(string name) => t[name].Euler;
    public static Quaternion R(string name) => t[name].Rotation;

    protected override void Create()
    {
        Remap();
    }

    /// <summary>
    /// Names must be unique, since ToDictionary throws on a duplicate.
    /// </summary>
    public void Remap() => lookup = transforms.ToDictionary(transform => transform.name);
}
