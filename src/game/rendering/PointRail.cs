namespace Clv;

/// <summary>A line from node to node that somebody is kept on, or led along.</summary>
public class PointRail : VexelBehavior
{
    /// <summary>Where the stick points for going on towards the last node.</summary>
    public Vector2 direction = new(0, 1);
    public Node[] points = [];
    public float length;
    /// <summary>From each point to the next.</summary>
    public float[] lengths = [];

    protected override void Create()
    {
        lengths = new float[Math.Max(points.Length - 1, 0)];
        for (int i = 0; i < lengths.Length; i++) lengths[i] = Vector3.Distance(points[i].Position, points[i + 1].Position);
        length = lengths.Sum();
    }

    /// <summary>The nearest place on the rail, and between which points it lies; the place itself where there is no rail.</summary>
    public virtual Vector3 Clamp(Vector3 p, out int index)
    {
        index = -1;
        var nearest = p;
        float least = float.PositiveInfinity;
        for (int i = 0; i < lengths.Length; i++)
        {
            float distance = GeometryUtils.DistanceToLineSegment(points[i].Position, points[i + 1].Position, p, out var on);
            if (distance >= least) continue;
            (least, nearest, index) = (distance, on, i);
        }
        return nearest;
    }

    /// <summary>So many metres along the rail from where one stands beside it; backwards when negative, and never beyond its ends.</summary>
    public virtual Vector3 Offset(Vector3 p, float offset)
    {
        var on = Clamp(p, out int i);
        if (i < 0) return on;
        float place = Vector3.Distance(points[i].Position, on) + offset;
        while (place < 0 && i > 0) place += lengths[--i];
        while (place > lengths[i] && i < lengths.Length - 1) place -= lengths[i++];
        return Motion.MoveTowards(points[i].Position, points[i + 1].Position, Math.Clamp(place, 0, lengths[i]));
    }
}
