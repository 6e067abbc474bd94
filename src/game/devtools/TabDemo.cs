/*
 * Makes an actor tab when it starts, ties it to its own node, and sets locking and contents before
 * opening it.
 */
namespace Clv;

/// <summary>A tab without an actor, for inspection.</summary>
public class TabDemo : Behaviour
{
    public string label = "";
    public string[] symbols = [];
    public ActorTabPlacement rest;
    public ActorTabLocking locking = ActorTabLocking.Orbit;

    protected override void Start()
    {
        var tab = Actor.TabFactory(name + "Tab", rest);
        tab.SetTrackTransform(node);
        tab.SetLocking(locking);
        tab.SetContents(label, symbols);
        tab.Open();
    }
}
