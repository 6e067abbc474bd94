/*
 * Sends a gesture command to the character's CharacterGestures component, then lets Update poll
 * that component until it is no longer busy. If the character or component is missing, gestures
 * stays null and the task blocks its thread. Errors in the command itself come later, when
 * gestures is set, so the task can still complete.
 */
namespace Clv;

/// <summary><c>Gesture character command ...</c>: starts, blends or ends gestures, and waits until none of the character's gestures is starting, ending or playing once.</summary>
public class CharacterGestureTask : BlockingTask
{
    public CharacterGestures gestures;

    public override void Dispatch()
    {
        if (args.Count < 2)
        {
            ReportError("wrong number of arguments: ");
            return;
        }
        if (Find(0, "could not find actor: ") is not { } character) return;
        gestures = character.Get<CharacterGestures>();
        if (gestures == null) ReportError("could not find gestures component on actor: ");
        else RunCommand(args[1]);
    }

    void RunCommand(string command)
    {
        switch (command)
        {
            case "Snap" when CheckArgument(2, "Snap command needs gesture name: "): gestures.Snap(args[2]); break;
            case "Enter" when CheckArgument(2, "Enter command needs gesture name: "): gestures.Enter(args[2]); break;
            // A further argument after the gesture name turns the flag on, whatever its text.
            case "Exit" when CheckArgument(2, "Exit command needs gesture name: "): gestures.Exit(args[2], args.Count > 3, false, 4); break;
            // A layer that is not a number throws. The thread logs that, and Update still
            // completes the task.
            case "ExitLayer" when CheckArgument(2, "ExitLayer command needs layer no.: "): gestures.ExitLayer(int.Parse(args[2])); break;
            case "Blend" when CheckArgument(2, "Blend command needs gesture name: ") && CheckArgument(3, "Blend command needs weight: "):
                gestures.Blend(args[2], Maths.ToFloat(args[3]), ReadNumber(4, 0), ReadNumber(5, float.PositiveInfinity));
                break;
            case "Reset" when CheckArgument(2, "Reset command needs gesture name: "): gestures.Reset(args[2]); break;
            case "ResetAll": gestures.ResetAll(); break;
            case "ExitAll": gestures.ExitAll(); break;
        }
    }

    /// <summary>
    /// The argument is an index, so index 3 needs at least four arguments, counting the character
    /// and the command.
    /// </summary>
    bool CheckArgument(int argument, string problem)
    {
        if (args.Count > argument) return true;
        ReportError(problem);
        return false;
    }

    float ReadNumber(int argument, float defaultValue) => args.Count > argument ? Maths.ToFloat(args[argument]) : defaultValue;

    public override void Update()
    {
        if (gestures is { Busy: false }) Complete();
    }
}
