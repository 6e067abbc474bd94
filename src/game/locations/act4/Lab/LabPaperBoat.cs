namespace Clv;

/// <summary>A paper boat that drifts down the river once it has been launched.</summary>
public class LabPaperBoat : VexelBehavior
{
    [Singleton] public static LabPaperBoat main;

    /// <summary>The boat itself, which rocks. Its parent node drifts.</summary>
    public Node boat;
    public float currentSpeed = 0.3f, driftSpeed = 0.01f, driftAmplitude = 1, spinSpeed = 8;
    public Vector2 wobbleSpeed = new(0.4f, 0.3f), wobbleAmplitude = new(5, 4);
    public bool launched;
    public float time;
    readonly Noise1 driftNoise = new(64);

    public void Launch() => (launched, time) = (true, 0);

    protected override void Update()
    {
        if (!launched) return;
        time += Clock.Delta;
        boat.Parent.LocalPosition = new Vector3(time * currentSpeed, 0, (2 * driftNoise.Cubic(time * driftSpeed) - 1) * driftAmplitude);
        boat.Parent.LocalEuler = new Vector3(0, time * spinSpeed, 0);
        boat.LocalEuler = new Vector3(wobbleAmplitude.X * MathF.Sin(MathF.Tau * wobbleSpeed.X * time), 0, wobbleAmplitude.Y * MathF.Cos(MathF.Tau * wobbleSpeed.Y * time));
    }
}
