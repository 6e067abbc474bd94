/*
 * Tilts the switch towards the shared radio's power state, which presses and taps toggle.
 */
namespace Clv.RadioModern;

/// <summary>The power switch. Up is on.</summary>
public class RadioPower : Behaviour
{
    public Node switchTransform;
    public float switchBlend;

    protected override void Create() => switchTransform = Find("Switch");

    protected override void Update()
    {
        switchBlend = Motion.MoveTowards(switchBlend, Radio.main.power ? 1 : 0, 8 * Clock.Delta);
        // Goes from -35 degrees at blend 0 to +35 at 1.
        switchTransform.LocalEuler = new Vector3(70 * switchBlend - 35, 0, 0);
    }

    void OnPointerPress() => Radio.main.TogglePower();
    void OnTap() => Radio.main.TogglePower();
}
