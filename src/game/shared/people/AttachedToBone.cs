namespace Clv;

/// <summary>Held in a hand, or worn: stands within a bone from the beginning on, at the place that it has here within its own node.</summary>
[Order(-5)]
public class AttachedToBone : VexelBehavior
{
    public Node bone;

    protected override void Create() => node.SetParent(bone, false);
}
