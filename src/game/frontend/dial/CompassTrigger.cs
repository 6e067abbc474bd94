/*
 * Translates pointer and stick events into calls on one CompassSection, and tells Revidod when to
 * stop or resume its idle turning. Hovering selects, a tap activates. The static press is shared
 * by the triggers, so during a press the hover events of all sections are ignored until a release
 * or tap clears it.
 */
namespace Clv;

/// <summary>Pointer and stick input for one section of the dial.</summary>
public class CompassTrigger : VexelBehavior
{
    /// <summary>Whether the player holds a press on any of the sections.</summary>
    public static bool press;
    public CompassSection section;

    protected override void Create() => press = false;

    void Enter()
    {
        Revidod.main.JoinCircle();
        section.Select();
    }

    void Leave()
    {
        Revidod.main.LeaveCircle();
        if (!section.locked) section.Deselect();
    }

    public void OnPointerEnter()
    {
        if (!press) Enter();
    }

    public void OnPointerOver()
    {
        // Catches a pointer that was already here when a press ended, since its enter event was
        // ignored.
        if (!press && !section.selected) Enter();
    }

    public void OnPointerExit()
    {
        if (!press) Leave();
    }

    public void OnPointerPress()
    {
        press = true;
        // Calls Enter directly, because press now blocks the selection by hovering.
        if (Pointer.discrete) Enter();
    }

    public void OnPointerRelease()
    {
        press = false;
        Leave();
    }

    public void OnPointerReleaseAsButton() => OnTap();

    public void OnTap()
    {
        press = false;
        if (!section.locked) section.Activate(true);
    }

    public void OnStickEnter()
    {
        if (!Gamepad.Live(Revidod.main)) return;
        Revidod.main.JoinCircle();
        if (section.locked)
        {
            SelectableHint.ClearCurrentHint();
            return;
        }
        section.Select();
        // Lets the D-pad continue from the section at which the stick pointed. OnGamepadCycle uses
        // this index on Revidod.sections, so the sorted list must have the same order.
        Revidod.main.index = CompassSection.allSections.IndexOf(section);
    }

    public void OnStickExit()
    {
        if (Gamepad.Live(Revidod.main)) Revidod.main.LeaveCircle();
    }
}
