namespace Clv;

/// <summary>Hides a node while the player character is in this volume.</summary>
public class BureauToggle : VexelBehavior
{
    public Node target;

    void OnTriggerEnter(Collider other) => SetTargetActive(other, false);
    void OnTriggerExit(Collider other) => SetTargetActive(other, true);

    void SetTargetActive(Collider other, bool isActive)
    {
        if (other.node.tag == "Player") target.IsActive = isActive;
    }
}
