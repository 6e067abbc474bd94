namespace Clv;

/// <summary>A symbol that appears only once: after the truck has passed, it stays dark.</summary>
public class UnderworldBarricade : VexelBehavior
{
    public UnderworldSymbol symbol;

    protected override void Start() => symbol = Get<UnderworldSymbol>();

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") symbol.suppress = true;
    }
}
