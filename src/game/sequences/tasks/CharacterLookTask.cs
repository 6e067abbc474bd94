namespace Clv;

/// <summary><c>Look character target</c>: the target is a node, a direction such as "$UpLeft", or "&amp;x,y,z" in degrees. <c>Unlook character</c>: ends that.</summary>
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
        if (character.Get<CharacterPointOfInterest>() is not { } look)
        {
            ReportError("could not find poi component: ");
            return;
        }
        if (stopLooking)
        {
            look.poi = null;
            look.manual = look.useEulers = false;
        }
        else if (args.Count < 2)
        {
            ReportError("poi must be specified: ");
            return;
        }
        else if (!Look(look, args[1])) return;
        Complete();
    }

    bool Look(CharacterPointOfInterest look, string target)
    {
        Vector3? direction = null;
        Node seen = null;
        if (target.StartsWith('$')) direction = CharacterLook.Find(target[1..]) ?? Vector3.Zero;
        else if (BlockingManager.IsPlacement(target)) direction = BlockingManager.ParsePlacement(target)?.position;
        else
        {
            seen = BlockingManager.Find(target);
            seen = seen?.Get<CharacterManager>() is { } other ? other.focus : seen;
        }
        if (direction == null && seen == null)
        {
            ReportError(BlockingManager.IsPlacement(target) ? "could not parse placement: " : "could not find poi: ");
            return false;
        }
        look.manual = true;
        if (direction is { } eulers)
        {
            look.useEulers = true;
            look.eulers = eulers;
        }
        else look.poi = seen;
        return true;
    }
}
