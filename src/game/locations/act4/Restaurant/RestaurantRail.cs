namespace Clv;

/// <summary>Stairs for a stick: who stands on them is led along.</summary>
public class RestaurantRail : PointRail
{
    const string Climber = "Raverav";
    /// <summary>Metres from the middle of a flight to its edge.</summary>
    const float Edge = 0.6f;

    /// <summary>What a push across the stairs means along them: a flight rises to one side, and on a landing one goes on, up or down, to the next flight. Nothing for who stands beside them.</summary>
    public float? Along(Vector3 p, Vector3 push, bool up)
    {
        var on = Clamp(p, out int i);
        bool onLanding = IsLevel(i);
        if (!onLanding && MathF.Abs(p.Z - on.Z) > Edge) return null;
        int step = up ? 1 : -1;
        while (IsLevel(i)) i += step;
        if (i < 0 || i == lengths.Length) return null;
        float along = Vector3.Dot(push, ((points[i + 1].Position - points[i].Position) with { Y = 0 }).Unit());
        if (on == points[along < 0 ? 0 : ^1].Position) return null;
        return onLanding && along * step < 0 ? 0 : along;
    }

    bool IsLevel(int i) => i >= 0 && i < lengths.Length && points[i].Position.Y == points[i + 1].Position.Y;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.name == Climber && RestaurantGamepad.main.Exists()) RestaurantGamepad.main.rail = this;
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.name == Climber && RestaurantGamepad.main.Exists() && RestaurantGamepad.main.rail == this) RestaurantGamepad.main.rail = null;
    }
}
