/*
 * Adds a sine of the clock to the local position stored at the start, so the node swings by offset
 * to either side.
 */
namespace Clv;

/// <summary>Moves back and forth by <see cref="offset"/>.</summary>
public class UnderworldBob : VexelBehavior
{
    public Vector3 offset;
    public float speed;
    public Vector3 initialPosition;

    protected override void Start() => initialPosition = node.LocalPosition;
    protected override void Update() => node.LocalPosition = initialPosition + offset * MathF.Sin(Clock.Time * speed);
}
