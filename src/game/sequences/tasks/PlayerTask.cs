/*
 * Hands the player role from one node to another. Dispatch finds both nodes, then
 * SetPlayerCharacter points the marker, if there is one, at the new player's agent. Tags move and
 * "switch-player" is raised only after that succeeds, so an error leaves tags and marker
 * unchanged.
 */
namespace Clv;

/// <summary><c>Player character [tag]</c>: makes this character the player character. It gets the given tag, or that of the previous player character.</summary>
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
        if (Find(0, "new player not found: ") is not { } newPlayer) return;
        var marker = Marker.main.OrNull();
        // The marker's agents take precedence over the tag search, and must be read before
        // SetPlayerCharacter overwrites them.
        var currentPlayer = (marker?.characterAgent.OrNull()?.node ?? marker?.follower.OrNull()?.node) ?? Stage.FindTagged(Actor.playerTag);
        if (currentPlayer == null)
        {
            ReportError("current player not found: ");
            return;
        }
        if (!SetPlayerCharacter(newPlayer, marker)) return;

        string tag = args.Count == 2 ? args[1] : currentPlayer.tag == NoTag ? Actor.playerTag : currentPlayer.tag;
        // Cleared before the new tag is set, so that a node that is already the player still ends
        // up tagged.
        currentPlayer.tag = NoTag;
        newPlayer.tag = tag;
        EventManager.TriggerEventSafely("switch-player");
        Complete();
    }

    bool SetPlayerCharacter(Node newPlayer, Marker marker)
    {
        if (newPlayer.Get<CharacterManager>() is { } characterManager)
        {
            characterManager.Clear();
            if (marker != null) marker.characterAgent = characterManager.characterAgent;
        }
        else if (newPlayer.Get<NavAgent>() is { } agent)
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
