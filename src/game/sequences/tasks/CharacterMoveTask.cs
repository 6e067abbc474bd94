/*
 * Moves a character through its CharacterManager, to a node, to a placement relative to a node, or
 * along a path. Dispatch resolves the names, then FollowPath or Move starts the movement with
 * Complete as its callback. Update is a second way to finish, for when the manager is no longer
 * heading for the stored destination. If a name cannot be resolved, destination stays null and the
 * task blocks its thread.
 */
namespace Clv;

/// <summary><c>Walk, Run or Warp character endpoint [&amp;x,y,z,degrees]</c>: moves to a node, with "*" to the nearest one among the node and its descendants, or along "Path:name".</summary>
public class CharacterMoveTask(float mobility = 1) : BlockingTask
{
    const string PathPrefix = "Path:";

    /// <summary>0 walks, 1 runs, -1 moves there at once.</summary>
    public float mobility = mobility;
    public CharacterManager cm;
    Vector3? destination;

    public override void Dispatch()
    {
        if (args.Count < 2)
        {
            ReportError("wrong number of arguments: ");
            return;
        }
        if (Find(0, "could not find actor: ") is not { } character) return;
        cm = character.Get<CharacterManager>();
        if (cm == null)
        {
            ReportError("could not find CharacterManager component: ");
            return;
        }
        if (args[1].StartsWith(PathPrefix))
        {
            FollowPath(args[1][PathPrefix.Length..]);
            return;
        }

        bool usesNearest = args[1].EndsWith('*');
        // The "*" is removed because Find would take it as a name given by a script. "Door*"
        // therefore searches from the node at path "Door", while "Door**" searches from the node
        // that a script has named "Door".
        var endpoint = BlockingManager.Find(usesNearest ? args[1][..^1] : args[1]);
        if (endpoint == null)
        {
            ReportError("could not find endpoint: ");
            return;
        }
        if (usesNearest) endpoint = TransformUtils.GetNearest(character, [.. endpoint.GetSelfAndDescendants()]);

        BlockingPlacement placement = null;
        if (args.Count == 3 && BlockingManager.IsPlacement(args[2]) && (placement = BlockingManager.ParsePlacement(args[2])) == null)
        {
            ReportError("could not parse placement: ");
            return;
        }
        Move(endpoint, placement);
    }

    void FollowPath(string path)
    {
        PrepareMove();
        // "Path:2" selects a path by index, "Path:Hall" by name.
        if (int.TryParse(path, out int index)) cm.MovePath(index, Complete);
        else cm.MovePath(path, Complete);
        destination = cm.targetPosition;
    }

    void Move(Node endpoint, BlockingPlacement placement)
    {
        // The placement is relative to the endpoint: its position is a point in the endpoint's
        // space, and its rotation is combined with the endpoint's.
        var position = placement == null ? endpoint.Position : endpoint.PointToWorld(placement.position);
        var direction = placement == null ? endpoint.Forward : (placement.rotation * endpoint.Rotation).Rotate(Axis.Forward);
        if (mobility < 0)
        {
            cm.ClearMove(false);
            if (placement == null) cm.SnapTo(endpoint, true);
            else cm.SnapTo(position, direction, true);
            Complete();
            return;
        }
        PrepareMove();
        if (placement == null) cm.MoveTo(endpoint, Complete);
        else cm.MoveTo(position, direction, Complete);
        destination = cm.targetPosition;
    }

    public override void Update()
    {
        if (destination is { } position && !cm.IsMovingTo(position)) Complete();
    }

    void PrepareMove()
    {
        cm.ClearMove(false);
        cm.ClearMobility();
        cm.SetMobility(mobility);
    }

    public override void Interrupt()
    {
        // cm is null if the task was skipped because of its condition, or failed before the
        // character was found.
        cm?.ClearMove(false);
        cm?.ClearMobility();
        base.Interrupt();
    }
}
