namespace Clv;

/// <summary>Holds the agent that walks for a character: its own, or one in the still twin of a moving platform.</summary>
public class CharacterAgent : VexelBehavior
{
    public bool detached;
    public NavAgent local;
    public NavAgent remote;
    public NavAgent current;
    public Node remoteObject;

    public static CharacterAgent GetOrCreate(Node node) => node.GetOrAdd<CharacterAgent>();

    protected override void Create() => local = current = Get<NavAgent>();

    public void Detach(Platform platform) { }
    public void Attach() { }
}
