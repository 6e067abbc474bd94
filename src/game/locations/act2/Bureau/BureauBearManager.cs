namespace Clv;

/// <summary>All bears look up when somebody comes to them.</summary>
public class BureauBearManager : VexelBehavior
{
    [Singleton] public static BureauBearManager main;

    public BureauBear[] bears = [];
    /// <summary>The first is where everybody looks at first.</summary>
    public Node[] pointsOfInterest = [];

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player") return;
        foreach (var bear in bears) bear.Watch(other.node.Get<CharacterManager>().focus);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag != "Player") return;
        foreach (var bear in bears) bear.Unwatch();
    }
}
