namespace Clv;

/// <summary>Dialog conversation [option:value ...]: waits until its window has closed.</summary>
public class DialogTask : BlockingTask
{
    public override void Dispatch()
    {
        var dialogs = DialogManager.main;
        if (dialogs.dialogRunning)
        {
            Complain("dialog already in progress: ");
            return;
        }
        if (args.Count == 0)
        {
            Complain("conversation not specified: ");
            return;
        }
        string name = args[0].StartsWith('$') ? GameStateManager.GetGameVar(args[0][1..]).ToString() : args[0];
        if (!dialogs.conversationLookup.TryGetValue(name, out var document))
        {
            Complain("conversation not attached to DialogManager: ");
            return;
        }
        var config = ReadWindow();
        LockMarker();
        try
        {
            dialogs.Conversation(document, false, false).ConfigureWindow(config);
        }
        catch
        {
            // Nobody would ever let the player walk again.
            UnlockMarker();
            throw;
        }
        EventManager.AddEventListener("dialog-hidden", () =>
        {
            UnlockMarker();
            Complete();
        }, once: true);
    }

    static void LockMarker()
    {
        if (Marker.main.Exists()) Marker.main.Lock();
    }

    static void UnlockMarker()
    {
        if (Marker.main.Exists()) Marker.main.Unlock(false);
    }

    DialogWindowConfig ReadWindow()
    {
        var config = new DialogWindowConfig();
        config.classic.position = new Vector2(0.5f);
        foreach (string arg in args)
        {
            if (arg == "NoArrow") config.classic.arrow = false;
            else if (arg.Split(':', 2) is [var option, var value]) Apply(config, option, value);
        }
        return config;
    }

    static void Apply(DialogWindowConfig config, string option, string value)
    {
        var (classic, modern) = (config.classic, config.modern);
        switch (option)
        {
            case "Arrow": classic.arrowPosition = Maths.ToFloat(value); break;
            case "Height": classic.height = int.Parse(value); break;
            case "Width": classic.width = int.Parse(value); break;
            case "Track" or "Focus": modern.focalPoint.target = classic.track = BlockingManager.Find(value); break;
            case "Placement":
                if (Enum.TryParse(value, out TextWindow.Placement side)) classic.placement = side;
                if (Enum.TryParse(value, out UI.Modern.DialogWindowPlacement place)) modern.regularPlacement = place;
                break;
            case "Locking":
                if (Enum.TryParse(value, out TextWindow.Locking locking)) classic.locking = locking;
                break;
            case "Position":
                if (value.Split(',') is [var x, var y, ..]) classic.position = new Vector2(Maths.ToFloat(x), Maths.ToFloat(y));
                break;
        }
    }
}
