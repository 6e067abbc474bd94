/*
 * Shows a caption through Subtitler, at once or after the delay in the third argument, and
 * completes without waiting for it. Missing arguments leave the task incomplete.
 */
namespace Clv;

/// <summary><c>Caption text identifier [delay]</c>: shows the caption of a sound.</summary>
public class CaptionTask : BlockingTask
{
    public override void Dispatch()
    {
        if (args.Count < 2)
        {
            ReportError("Provide both a caption string and a loc tid: ");
            return;
        }
        if (args.Count == 2) Subtitler.main.LocAndShowCaption(args[0], args[1], -1);
        else if (args.Count == 3) Subtitler.main.LocAndShowCaptionAfterDelay(Maths.ToFloat(args[2]), args[0], args[1]);
        Complete();
    }
}
