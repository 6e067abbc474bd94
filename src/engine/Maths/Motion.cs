using System.Numerics;

namespace Engine;

/// <summary>Moves a value towards a target by a limited step, without overshooting.</summary>
public static class Motion
{
    public static float MoveTowards(float from, float to, float most) => MathF.Abs(to - from) <= most ? to : from + MathF.CopySign(most, to - from);

    public static Vector2 MoveTowards(Vector2 from, Vector2 to, float most)
    {
        float distance = Vector2.Distance(from, to);
        return distance <= most ? to : from + (to - from) * (most / distance);
    }

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float most)
    {
        float distance = Vector3.Distance(from, to);
        return distance <= most ? to : from + (to - from) * (most / distance);
    }
}
