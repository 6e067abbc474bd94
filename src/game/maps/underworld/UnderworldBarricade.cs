namespace Clv;

/// <summary>A symbol that stays dark after the truck has left its area.</summary>
public class UnderworldBarricade : VexelBehavior
{
    public UnderworldSymbol symbol;

    protected override void Start() => symbol = Get<UnderworldSymbol>();

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") symbol.suppress = true;
    }
}
