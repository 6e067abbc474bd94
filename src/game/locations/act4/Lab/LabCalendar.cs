/*
 * Plays one of two clips on the page, cutting off the one still running.
 */
namespace Clv;

/// <summary>A calendar page that flips up and down.</summary>
public class LabCalendar : VexelBehavior
{
    const string Up = "LabCalendarFlipUp", Down = "LabCalendarFlipDown";

    public ClipPlayer calendarPage;

    protected override void Start()
    {
        FlipDown();
        // Jumps to the end of the clip, so the page starts out flipped down without a visible
        // movement.
        calendarPage[Down].NormalizedTime = 1;
    }

    public void FlipUp() => Flip(Up);
    public void FlipDown() => Flip(Down);

    void Flip(string clip)
    {
        calendarPage.Stop();
        calendarPage.Play(clip);
    }
}
