/*
 * Adds a sine of the clock to the starting angles; phase is in seconds, as it is added before the
 * scaling by speed.
 */
namespace Clv;

/// <summary>Swings back and forth.</summary>
public class UnderworldSwing : VexelBehavior
{
    public Vector3 angles;
    public float speed, phase;
    public Vector3 initialAngles;

    protected override void Start() => initialAngles = node.LocalEuler;
    protected override void Update() => node.LocalEuler = initialAngles + angles * MathF.Sin((Clock.Time + phase) * speed);
}
