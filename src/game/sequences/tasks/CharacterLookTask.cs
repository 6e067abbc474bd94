/*
 * Tells a character's CharacterPointOfInterest what to look at, or clears it. SetTarget turns the
 * argument into either a direction in Euler angles or a node. The task completes as soon as the
 * component is set and does not wait for the character to turn. After an error it stays incomplete
 * and blocks its thread.
 */
namespace Clv;

/// <summary><c>Look character target</c>: the character looks at a node, or in a direction such as "$UpLeft" or "&amp;x,y,z" in degrees. <c>Unlook character</c>: ends that.</summary>
public class CharacterLookTask(bool stopLooking) : BlockingTask
{
    public bool stopLooking = stopLooking;

    public override void Dispatch()
    {
        if (args.Count == 0)
        {
            ReportError("actor must be specified: ");
            return;
        }
        if (Find(0, "could not find actor: ") is not { } character) return;
        if (character.Get<CharacterPointOfInterest>() is not { } pointOfInterest)
        {
            ReportError("could not find poi component: ");
            return;
        }
        if (stopLooking)
        {
            pointOfInterest.poi = null;
            pointOfInterest.manual = pointOfInterest.useEulers = false;
        }
        else if (args.Count < 2)
        {
            ReportError("poi must be specified: ");
            return;
        }
        else if (!SetTarget(pointOfInterest, args[1])) return;
        Complete();
    }

    bool SetTarget(CharacterPointOfInterest pointOfInterest, string target)
    {
        Vector3? direction = null;
        Node targetNode = null;
        // An unknown name after "$" counts as the zero direction and is not reported.
        if (target.StartsWith('$')) direction = CharacterLook.Find(target[1..]) ?? Vector3.Zero;
        else if (BlockingManager.IsPlacement(target)) direction = BlockingManager.ParsePlacement(target)?.position;
        else
        {
            targetNode = BlockingManager.Find(target);
            // For a character, its focus node is the target instead of its root.
            targetNode = targetNode?.Get<CharacterManager>() is { } other ? other.focus : targetNode;
        }
        // Checked before the component is changed, so a target that cannot be resolved leaves the
        // character's current look as it was.
        if (direction == null && targetNode == null)
        {
            ReportError(BlockingManager.IsPlacement(target) ? "could not parse placement: " : "could not find poi: ");
            return false;
        }
        pointOfInterest.manual = true;
        if (direction is { } eulers)
        {
            pointOfInterest.useEulers = true;
            pointOfInterest.eulers = eulers;
        }
        else pointOfInterest.poi = targetNode;
        return true;
    }
}
