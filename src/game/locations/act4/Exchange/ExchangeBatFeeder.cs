/*
 * Poses the feeder afresh each frame from the game clock, with random speeds drawn once in Start
 * so that several feeders don't move in step.
 */
namespace Clv;

/// <summary>A feeder for the bats. It turns slowly, and sways more as more bats come.</summary>
public class ExchangeBatFeeder : VexelBehavior
{
    public Node spinTransform, wobbleTransform, tieTransform;
    public float offset, spinSpeed, spinAmplitude = 720, wobbleSpeed, wobbleAmplitude = 0.5f;

    protected override void Start()
    {
        spinTransform = Find("Spin");
        wobbleTransform = Find("Spin/Wobble");
        tieTransform = Find("Tie_Lines");
        spinSpeed = 0.005f + 0.005f * SharedRandom.Value;
        wobbleSpeed = 3 + SharedRandom.Value;
    }

    protected override void Update()
    {
        double time = Clock.Time;
        offset = 0.2f * tieTransform.LocalScale.Y;
        spinTransform.LocalPosition = -offset * Axis.Up;
        // The sine swings it two full turns each way; at a spinSpeed of 0.01 one cycle takes about
        // 628 seconds.
        spinTransform.LocalEuler = new Vector3(0, spinAmplitude * MathF.Sin(time * spinSpeed), 0);
        // Overwritten each frame: a presence of 0.5 gives 1.75 degrees.
        wobbleAmplitude = 0.5f + 2.5f * Math.Clamp(ExchangeBatSwarm.main.presence, 0, 1);
        wobbleTransform.LocalEuler = wobbleAmplitude * new Vector3(MathF.Sin(time * wobbleSpeed), 0, MathF.Cos(time * wobbleSpeed));
    }
}
