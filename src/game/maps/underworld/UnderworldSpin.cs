/*
 * Multiplies a small turn, scaled by the frame time, onto the local rotation; normalizing keeps
 * rounding errors from adding up.
 */
namespace Clv;

/// <summary>Rotates all the time.</summary>
public class UnderworldSpin : VexelBehavior
{
    public float speed = 1;
    public Vector3 spinVector = Axis.Right;

    protected override void Update() => node.LocalRotation = Quaternion.Normalize(node.LocalRotation * Rotations.FromEuler(spinVector * Clock.Delta * speed));
}
