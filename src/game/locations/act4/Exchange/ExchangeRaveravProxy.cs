namespace Clv;

/// <summary>Stands on the other side of the river, as far from its middle as she does.</summary>
public class ExchangeRaveravProxy : VexelBehavior
{
    public Node raverav;

    protected override void LateUpdate() => node.Position = raverav.Position * new Vector3(-1, 1, 1);
}
