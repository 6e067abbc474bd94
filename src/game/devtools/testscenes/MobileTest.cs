/*
 * Reports the pen's state in each frame, while a coroutine started alongside keeps the selection
 * frame on an ActorTab. Releasing the pointer or the A key triggers the frame's Focus and Action.
 */
namespace Clv;

/// <summary>Shows the state of the pen, and the frame around selectable objects.</summary>
public class MobileTest : VexelBehavior
{
    const float Delay = 0.25f;

    protected override void Start()
    {
        DebugCommands.UnlockZiruvodo();
        StartCoroutine(SelectableHintTest());
    }

    protected override void Update()
    {
        var pen = Devices.Pen;
        DebugManager.Set("Pen.current", pen.IsInRange ? "pen" : "");
        if (pen.IsInRange)
        {
            DebugManager.Set("Pen.current.tip", pen.Tip.IsHeld);
            DebugManager.Set("Pen.current.position", pen.Position);
            DebugManager.Set("Pen.current.press", pen.Tip.Value);
            DebugManager.Set("Pen.current.inRange", pen.IsInRange);
        }
        if (InputHelp.GetKeyDown(Key.D1)) Log.Info(TimeUtils.Elapsed(-1, true));
    }

    static IEnumerator<Wait> SelectableHintTest()
    {
        yield return Wait.Seconds(Delay);
        var hint = SelectableHint.CreateInstance();
        ActorTab tab = null;
        while (true)
        {
            // Covers both the first search and a tab that has since been destroyed. While there is
            // none, the search is repeated in each frame; once found, a tab is kept as long as it
            // exists.
            if (!tab.Exists()) tab = Stage.FindAll<ActorTab>().FirstOrDefault();
            if (tab.Exists())
            {
                hint.MatchRectTransform(tab.Get<Rectangle>());
                if (Pointer.released) hint.Focus(0);
                if (InputHelp.GetKeyUp(Key.A)) hint.Action();
            }
            // Hands control back until the next frame; without it the endless loop would block the
            // game.
            yield return null;
        }
    }
}
