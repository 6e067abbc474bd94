/*
 * Runs a conversation from DialogManager and holds the thread until its window is hidden. Dispatch
 * finds the document and starts a coroutine, which waits for its turn, locks the marker and opens
 * the window. The "dialog-hidden" event then unlocks the marker and completes the task.
 */
namespace Clv;

/// <summary><c>Dialog conversation [option ...]</c>: waits until no other conversation is running, starts this one, and waits until its window has closed.</summary>
public class DialogTask : BlockingTask
{
    Coroutine startCoroutine;

    public override void Dispatch()
    {
        if (args.Count == 0)
        {
            ReportError("conversation not specified: ");
            return;
        }
        // "$next" takes the name of the conversation from the game variable "next".
        string name = args[0].StartsWith('$') ? GameStateManager.GetGameVar(args[0][1..]).ToString() : args[0];
        if (!DialogManager.main.conversationLookup.TryGetValue(name, out var document))
        {
            ReportError("conversation not attached to DialogManager: ");
            return;
        }
        // The options are read before the wait, so a number that cannot be parsed throws while the
        // marker is still unlocked.
        startCoroutine = BlockingManager.main.StartCoroutine(StartWhenFree(document, ReadWindowConfig()));
    }

    IEnumerator<Wait> StartWhenFree(TextAsset document, DialogWindowConfig config)
    {
        while (DialogManager.main.dialogRunning) yield return null;
        LockMarker();
        try
        {
            DialogManager.main.Conversation(document, false, false).ConfigureWindow(config);
        }
        catch (Exception failure)
        {
            // Otherwise the player character could never walk again.
            UnlockMarker();
            ReportError(failure);
            yield break;
        }
        // Interrupt does not remove this listener. If the task is interrupted while the window is
        // open, closing it still unlocks the marker, and Complete does nothing because the task is
        // already marked as completed.
        EventManager.AddEventListener("dialog-hidden", () =>
        {
            UnlockMarker();
            Complete();
        }, once: true);
    }

    public override void Interrupt()
    {
        // Ends the wait for another conversation, so this one does not open later.
        startCoroutine?.Stop();
        base.Interrupt();
    }

    static void LockMarker()
    {
        if (Marker.main.Exists()) Marker.main.Lock();
    }

    static void UnlockMarker()
    {
        if (Marker.main.Exists()) Marker.main.Unlock(false);
    }

    DialogWindowConfig ReadWindowConfig()
    {
        var config = new DialogWindowConfig();
        foreach (string arg in args)
        {
            // Only the first colon splits: "Width:400" becomes "Width" and "400". An argument
            // without a colon, such as a plain conversation name, is ignored.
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
                // The two window styles have their own enums, so a side that only one of them
                // knows changes only that style.
                if (Enum.TryParse(value, out TextWindow.Placement side)) classic.placement = side;
                if (Enum.TryParse(value, out UI.Modern.DialogWindowPlacement placement)) modern.regularPlacement = placement;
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
