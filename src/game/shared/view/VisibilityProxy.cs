namespace Clv;

/// <summary>Forwards the visibility messages of its node to another node, with a suffix added to their names.</summary>
public class VisibilityProxy : VexelBehavior
{
    public Node parent;
    public string messageSuffix = "";

    void OnVisible() => parent.OrNull()?.Send(nameof(OnVisible) + messageSuffix);
    void OnInvisible() => parent.OrNull()?.Send(nameof(OnInvisible) + messageSuffix);
}
