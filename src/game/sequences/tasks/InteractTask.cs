namespace Clv;

/// <summary><c>Interact On or Off</c>: shows or hides the tabs of all actors. <c>Interact actor On or Off</c>: shows or hides the tab of one actor. <c>Interact actor action</c>: runs the action and waits until it has ended.</summary>
public class InteractTask : BlockingTask
{
    public Actor actor;

    public override void Dispatch()
    {
        switch (args)
        {
            case []: ReportError("need an actor and an action: "); return;
            case ["On" or "Off"]:
                Actor.suppressAll = args[0] == "Off";
                Complete();
                return;
            case [_]: ReportError("only 'On' and 'Off' are valid as a single argument: "); return;
        }
        if (Find(0, "could not find actor: ") is not { } node) return;
        actor = node.Get<Actor>();
        if (actor == null) ReportError("could not find Actor component: ");
        else if (args[1] is "On" or "Off") actor.suppress = args[1] == "Off";
        else actor.Trigger(args[1]);
    }

    public override void Update()
    {
        if (actor != null && actor != Actor.current) Complete();
    }
}
