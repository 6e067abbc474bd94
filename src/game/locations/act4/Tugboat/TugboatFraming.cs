namespace Clv;

/// <summary>Whoever stands at one end of the boat still sees most of it.</summary>
[Order(5)]
public class TugboatFraming : VexelBehavior
{
    /// <summary>How much of the way to either end the view leaves out.</summary>
    public float share = 0.4f;
    public Node anchor;

    protected override void Update() => node.LocalPosition = node.LocalPosition with { Z = -share * anchor.LocalPosition.Z };
}
