/*
 * Steps by at most maxStep per call and returns the target itself once it is within reach: from 0
 * to 10 by 3 gives 3, from 9 gives exactly 10.
 */
using System.Numerics;

namespace Engine;

/// <summary>Moves a value towards a target by a limited step, without overshooting.</summary>
public static class Motion
{
    public static float MoveTowards(float from, float to, float maxStep) => MathF.Abs(to - from) <= maxStep ? to : from + MathF.CopySign(maxStep, to - from);

    public static Vector2 MoveTowards(Vector2 from, Vector2 to, float maxStep)
    {
        float distance = Vector2.Distance(from, to);
        // Equal points return here when maxStep is 0, before the division by distance.
        return distance <= maxStep ? to : from + (to - from) * (maxStep / distance);
    }

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float maxStep)
    {
        float distance = Vector3.Distance(from, to);
        return distance <= maxStep ? to : from + (to - from) * (maxStep / distance);
    }
}
