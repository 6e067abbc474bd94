namespace Clv;

/// <summary>Tells another node when its own picture comes into sight and leaves it, under a longer name.</summary>
public class VisibilityProxy : VexelBehavior
{
    public Node parent;
    public string messageSuffix = "";

    void OnVisible() => parent.OrNull()?.Send(nameof(OnVisible) + messageSuffix);
    void OnInvisible() => parent.OrNull()?.Send(nameof(OnInvisible) + messageSuffix);
}
