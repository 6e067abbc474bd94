/*
 * Slides the switch towards the radio's current band each frame; presses and taps only ask the
 * shared radio to change it.
 */
namespace Clv.RadioModern;

/// <summary>The band switch, with AM at the top and FM at the bottom.</summary>
public class RadioBand : Behaviour
{
    public Node switchTransform;
    public float switchBlend, switchExtent;

    protected override void Create()
    {
        switchTransform = Find("Switch");
        switchExtent = MathF.Abs(Find("Socket_Top").LocalPosition.Y);
    }

    protected override void Update()
    {
        switchBlend = Motion.MoveTowards(switchBlend, (int)Radio.main.band, 8 * Clock.Delta);
        // Blend 0 puts the switch at +switchExtent, 0.5 in the middle and 1 at -switchExtent.
        switchTransform.LocalPosition = new Vector3(0, switchExtent * (1 - 2 * switchBlend), 0);
    }

    void OnPointerPress() => Radio.main.SwitchBand();
    void OnTap() => Radio.main.SwitchBand();
}
