namespace Clv;

/// <summary>Objects that scripts show and hide together.</summary>
public interface IMoment
{
    void Suppress();
    void UnSuppress();
    void MakeSticky();
    void MakeNonSticky();
    void Show();
    void Hide();
}

/// <summary><c>Moment name command</c>: shows, hides or suppresses a moment, or makes it sticky. <c>Moment SuppressAll</c>: suppresses all of them.</summary>
public class MomentTask : BlockingTask
{
    /// <summary>Set by the location that has moments, while it is loaded.</summary>
    public static Action suppressAll;

    public override void Dispatch()
    {
        if (args.Count == 0)
        {
            ReportError("Not enough parameters: ");
            return;
        }
        if (suppressAll == null)
        {
            ReportError("Trying to use a MomentTask but there's no TownMomentManager: ");
            return;
        }
        if (args[0] == "SuppressAll") suppressAll();
        else if (BlockingManager.Find("_Moments/" + args[0]) is not { } node)
        {
            ReportError("target game object not found: ");
            return;
        }
        else if (node.Get<IMoment>() is not { } moment)
        {
            ReportError("No Moment component on game object: ");
            return;
        }
        else RunCommand(moment);
        Complete();
    }

    void RunCommand(IMoment moment)
    {
        switch (args.ElementAtOrDefault(1))
        {
            case "Suppress": moment.Suppress(); break;
            case "UnSuppress": moment.UnSuppress(); break;
            case "Sticky": moment.MakeSticky(); break;
            case "UnSticky": moment.MakeNonSticky(); break;
            case "Show": moment.Show(); break;
            case "Hide": moment.Hide(); break;
            default: ReportError("Bad Moment command: "); break;
        }
    }
}
