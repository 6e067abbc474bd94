/*
 * Runs two things side by side: RunSignals, a coroutine that switches the lamps in an endless
 * cycle, and Update, which swings the cable and the lights by sine waves. Front and side take
 * turns, with red on both sides in between; a full round lasts 2 × (15 + 5 + 3) = 46 seconds.
 * TurnGreen only sets a flag, which WaitForPhase reads while it waits and RunSignals clears at the
 * next green.
 */
namespace Clv;

/// <summary>Traffic lights that hang on a cable, swing and change.</summary>
public class TavernTrafficLights : VexelBehavior
{
    const float GreenDuration = 15, YellowDuration = 5, AllRedDuration = 3, ShortenedDuration = 0.45f;

    public Node cable, light1, light2, light3, light4;
    public Node greenFront1, yellowFront1, redFront1, greenFront2, yellowFront2, redFront2;
    public Node greenSide1, yellowSide1, redSide1, greenSide2, yellowSide2, redSide2;
    double startTime;
    bool isGreenRequested;

    /// <summary>Starts the next green phase almost at once, by shortening all phases before it. Called by a conversation that announces it.</summary>
    public void TurnGreen() => isGreenRequested = true;

    protected override void Start()
    {
        startTime = Clock.Time;
        StartCoroutine(RunSignals());
    }

    IEnumerator<Wait> RunSignals()
    {
        // The round begins with green in front and red at the side. Those four lamps are not in
        // this list and have to be on already.
        Switch(false, yellowFront1, yellowFront2, redFront1, redFront2, greenSide1, greenSide2, yellowSide1, yellowSide2);
        while (true)
        {
            yield return WaitForPhase(GreenDuration);
            ChangeLights(greenFront1, yellowFront1, greenFront2, yellowFront2);
            yield return WaitForPhase(YellowDuration);
            ChangeLights(yellowFront1, redFront1, yellowFront2, redFront2);
            yield return WaitForPhase(AllRedDuration);
            ChangeLights(redSide1, greenSide1, redSide2, greenSide2);
            // Cleared before the wait, so that the new green lasts its full time.
            isGreenRequested = false;
            yield return WaitForPhase(GreenDuration);
            ChangeLights(greenSide1, yellowSide1, greenSide2, yellowSide2);
            yield return WaitForPhase(YellowDuration);
            ChangeLights(yellowSide1, redSide1, yellowSide2, redSide2);
            yield return WaitForPhase(AllRedDuration);
            ChangeLights(redFront1, greenFront1, redFront2, greenFront2);
            isGreenRequested = false;
            yield return null;
        }
    }

    Wait WaitForPhase(float seconds)
    {
        double phaseStart = Clock.Time;
        // Checked anew while waiting, so a request also cuts the current phase: from the start of
        // a green, it takes 3 × 0.45 = 1.35 seconds to the other side's green.
        return Wait.Until(() => Clock.Since(phaseStart) >= (isGreenRequested ? ShortenedDuration : seconds));
    }

    static void ChangeLights(Node oldLight1, Node newLight1, Node oldLight2, Node newLight2)
    {
        Switch(false, oldLight1, oldLight2);
        Switch(true, newLight1, newLight2);
    }

    static void Switch(bool isOn, params Node[] lights)
    {
        foreach (var light in lights) light.IsActive = isOn;
    }

    protected override void Update()
    {
        double t = Clock.Time - startTime;
        cable.LocalEuler = new Vector3(0, 2 * MathF.Sin(t), 0);
        Sway(light1, 2 * t, 0);
        Sway(light2, 2 * t, 0.25f);
        // Differing speeds keep lights 3 and 4 from swinging in step with the others.
        Sway(light3, 2.33f * t, 0.33f);
        Sway(light4, 1.66f * t, 0.45f);
    }

    static void Sway(Node light, double phase, float angleOffset) => light.LocalEuler = new Vector3(0, 4 * MathF.Sin(phase) + angleOffset, 45);
}
