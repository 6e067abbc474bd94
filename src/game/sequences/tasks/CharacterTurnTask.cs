/*
 * Turns a character towards the position that the target has when the line starts.
 * CharacterManager calls Complete at the end of the turn, and Update also completes the task once
 * the manager is no longer moving to the stored destination.
 */
namespace Clv;

/// <summary><c>Turn character target</c>: turns towards the target.</summary>
public class CharacterTurnTask : BlockingTask
{
    public CharacterManager cm;
    Vector3? destination;

    public override void Dispatch()
    {
        if (args.Count < 2)
        {
            ReportError("need both a character and a target: ");
            return;
        }
        if (Find(0, "could not find actor: ") is not { } character) return;
        if (Find(1, "could not find target: ") is not { } target) return;
        cm = character.Get<CharacterManager>();
        if (cm == null)
        {
            ReportError("could not find CharacterManager component: ");
            return;
        }
        cm.TurnTo(target.Position, Complete);
        destination = cm.targetPosition;
    }

    public override void Update()
    {
        if (destination is { } position && !cm.IsMovingTo(position)) Complete();
    }

    public override void Interrupt()
    {
        // cm is still null when a line is skipped because of its condition.
        cm?.ClearMove(false);
        base.Interrupt();
    }
}
