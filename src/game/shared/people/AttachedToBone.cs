namespace Clv;

/// <summary>Attaches its node to a bone from the start, at its own local position.</summary>
[Order(-5)]
public class AttachedToBone : VexelBehavior
{
    public Node bone;

    protected override void Create() => node.SetParent(bone, false);
}
