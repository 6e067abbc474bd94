namespace Clv;

/// <summary>Hides a node while the player is in this volume.</summary>
public class BureauToggle : VexelBehavior
{
    public Node target;

    void OnTriggerEnter(Collider other) => Show(other, false);
    void OnTriggerExit(Collider other) => Show(other, true);

    void Show(Collider other, bool shown)
    {
        if (other.node.tag == "Player") target.IsActive = shown;
    }
}
