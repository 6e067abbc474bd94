namespace Clv;

/// <summary><c>Player character [tag]</c>: makes this character the player character.</summary>
public class PlayerTask : BlockingTask
{
    const string NoTag = "Untagged";

    public override void Dispatch()
    {
        if (args.Count == 0)
        {
            ReportError("actor unspecified: ");
            return;
        }
        if (Find(0, "new player not found: ") is not { } next) return;
        var marker = Marker.main.OrNull();
        var current = (marker?.characterAgent.OrNull()?.node ?? marker?.follower.OrNull()?.node) ?? Stage.FindTagged(Actor.playerTag);
        if (current == null)
        {
            ReportError("current player not found: ");
            return;
        }
        if (!SetPlayerCharacter(next, marker)) return;

        string tag = args.Count == 2 ? args[1] : current.tag == NoTag ? Actor.playerTag : current.tag;
        current.tag = NoTag;
        next.tag = tag;
        EventManager.TriggerEventSafely("switch-player");
        Complete();
    }

    bool SetPlayerCharacter(Node next, Marker marker)
    {
        if (next.Get<CharacterManager>() is { } cm)
        {
            cm.Clear();
            if (marker != null) marker.characterAgent = cm.characterAgent;
        }
        else if (next.Get<NavAgent>() is { } agent)
        {
            if (marker != null) marker.follower = agent;
        }
        else
        {
            ReportError("NavMeshAgent component not found on new player: ");
            return false;
        }
        return true;
    }
}
