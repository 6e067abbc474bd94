namespace Clv;

/// <summary>Makes all bears watch the player character in this volume.</summary>
public class BureauBearManager : VexelBehavior
{
    [Singleton] public static BureauBearManager main;

    public BureauBear[] bears = [];
    /// <summary>Look targets of all bears that have none of their own.</summary>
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
