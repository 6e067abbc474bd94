namespace Clv;

/// <summary>Mirrors Raverav's position to the other side of the river.</summary>
public class ExchangeRaveravProxy : VexelBehavior
{
    public Node raverav;

    protected override void LateUpdate() => node.Position = raverav.Position * new Vector3(-1, 1, 1);
}
