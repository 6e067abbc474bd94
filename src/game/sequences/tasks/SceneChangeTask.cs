namespace Clv;

/// <summary><c>SceneChange scene [Idempotent] [NoIncrement]</c>: travels to a scene of the story. "Overworld", "Underworld" and "End" stand for the maps and the end screen of the current act.</summary>
public class SceneChangeTask : BlockingTask
{
    public override void Dispatch()
    {
        switch (args.FirstOrDefault())
        {
            case null:
                ReportError("destination not specified: ");
                return;
            case "Overworld": SceneChangeManager.LoadOverworld(); break;
            case "Underworld": SceneChangeManager.LoadUnderworld(); break;
            case "End": SceneChangeManager.LoadEndScreen(); break;
            default:
                SceneChangeManager.TravelToScene(args[0], idempotent: args.Contains("Idempotent"), noincrement: args.Contains("NoIncrement"));
                break;
        }
        Complete();
    }
}

/// <summary><c>LoadScene name</c>: loads a scene without its title card, and without counting it.</summary>
public class LoadSceneTask : BlockingTask
{
    public override void Dispatch()
    {
        if (args.Count == 0)
        {
            ReportError("destination not specified: ");
            return;
        }
        SceneChangeManager.LoadScene(args[0], true);
        Complete();
    }
}
