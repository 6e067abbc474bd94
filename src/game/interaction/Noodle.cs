namespace Clv;

/// <summary>The shortest smooth path between two points with given directions, consisting of an arc, a straight line and another arc (a Dubins path).</summary>
public class Noodle
{
    /// <summary>Maximum rounding error of an angle, in radians.</summary>
    const float AngleTolerance = 0.0001f;

    public struct Endpoint
    {
        public Vector2 position, direction;
    }

    public struct Arc
    {
        public float length;
        /// <summary>Angles at both ends, in radians around the centre.</summary>
        public float start, stop;
        public Vector2 center;
        /// <summary>1 for a left turn, -1 for a right turn.</summary>
        public int clock;

        public readonly Vector2 GetPoint(float angle, float radius) => center + radius * GetUnitVector(angle);
        public readonly Vector2 GetHeading(float angle) => GetUnitVector(angle + clock * MathF.PI / 2);
    }

    public struct Line
    {
        public float length;
        public Vector2 start, stop;
    }

    public class Path : IComparable<Path>
    {
        public float length;
        public Arc enter, exit;
        public Line line;
        public bool valid, terminal;

        public int CompareTo(Path other) => length.CompareTo(other.length);
    }

    public Path path = new();
    public Endpoint enter, exit;
    public float radius, length;
    public bool valid;
    /// <summary>The direction at the end doesn't matter.</summary>
    public bool terminal;
    /// <summary>The possible turns: right and right, left and left, right and left, left and right.</summary>
    public readonly Path c1 = new(), c2 = new(), c3 = new(), c4 = new();
    /// <summary>All four possible paths. <see cref="Resolve"/> sorts them by length.</summary>
    public readonly Path[] cases;

    public Noodle(float radius, bool terminal)
    {
        (this.radius, this.terminal) = (radius, terminal);
        cases = [c1, c2, c3, c4];
    }

    static Vector2 GetUnitVector(float angle) => new(MathF.Cos(angle), MathF.Sin(angle));
    static float GetAngle(Vector2 v) => MathF.Atan2(v.Y, v.X);

    public void FromVectors(Vector3 sp, Vector3 sd, Vector3 ep, Vector3 ed)
    {
        enter = new Endpoint { position = Vector.V2(sp), direction = Vector.V2(sd).Normalized() };
        exit = new Endpoint { position = Vector.V2(ep), direction = Vector.V2(ed).Normalized() };
    }

    public void FromTransforms(Node u, Node v) => FromVectors(u.Position, u.Forward, v.Position, v.Forward);

    public void Resolve()
    {
        foreach (var p in cases) (p.valid, p.terminal, p.length) = (false, false, float.PositiveInfinity);
        if (terminal)
        {
            ResolveTerminal(c1, -1);
            ResolveTerminal(c2, 1);
        }
        else
        {
            ResolveWithExit(c1, -1, -1);
            ResolveWithExit(c2, 1, 1);
            ResolveWithExit(c3, -1, 1);
            ResolveWithExit(c4, 1, -1);
        }
        Array.Sort(cases);
        valid = cases[0].valid;
        if (valid) (path, length) = (cases[0], cases[0].length);
    }

    /// <summary>Returns the circle of a turn from a point, and the angle of the point on it.</summary>
    Arc GetTurningCircle(Endpoint end, int clock, out float angle)
    {
        float centreAngle = GetAngle(end.direction) + clock * MathF.PI / 2;
        angle = centreAngle - clock * MathF.PI;
        return new Arc { clock = clock, center = end.position + radius * GetUnitVector(centreAngle) };
    }

    /// <summary>Sets both ends of an arc of less than a full circle. An empty arc must not become a full circle by rounding errors.</summary>
    void SetArc(ref Arc arc, float startAngle, float stopAngle)
    {
        float sweepAngle = Maths.NormalizeRadians(arc.clock * (stopAngle - startAngle));
        if (sweepAngle > MathF.Tau - AngleTolerance) sweepAngle = 0;
        (arc.start, arc.stop, arc.length) = (startAngle, startAngle + arc.clock * sweepAngle, radius * sweepAngle);
    }

    void ResolveTerminal(Path p, int clock)
    {
        p.enter = GetTurningCircle(enter, clock, out float startAngle);
        var toExit = exit.position - p.enter.center;
        float distance = toExit.Length();
        if (radius > distance) return;
        SetArc(ref p.enter, startAngle, GetAngle(toExit) - clock * MathF.Acos(radius / distance));
        p.line = new Line { start = p.enter.GetPoint(p.enter.stop, radius), stop = exit.position, length = MathF.Sqrt(distance * distance - radius * radius) };
        p.length = p.enter.length + p.line.length;
        p.valid = p.terminal = true;
    }

    void ResolveWithExit(Path p, int entryClock, int exitClock)
    {
        p.enter = GetTurningCircle(enter, entryClock, out float startAngle);
        p.exit = GetTurningCircle(exit, exitClock, out float stopAngle);
        var toExit = p.exit.center - p.enter.center;
        float distance = toExit.Length(), tangentAngle = MathF.PI / 2;
        if (entryClock != exitClock)
        {
            if (distance < 2 * radius) return;
            tangentAngle = MathF.Acos(2 * radius / distance);
        }
        SetArc(ref p.enter, startAngle, GetAngle(toExit.Normalized()) - entryClock * tangentAngle);
        SetArc(ref p.exit, p.enter.stop + (entryClock == exitClock ? 0 : MathF.PI), stopAngle);
        p.line = new Line { start = p.enter.GetPoint(p.enter.stop, radius), stop = p.exit.GetPoint(p.exit.start, radius) };
        p.line.length = Vector2.Distance(p.line.start, p.line.stop);
        p.length = p.enter.length + p.line.length + p.exit.length;
        p.valid = true;
    }

    /// <summary>Returns the position and direction after a distance in metres, and the remaining distance. A negative distance is returned unchanged.</summary>
    public float Travel(float distance, out Vector2 position, out Vector2 direction)
    {
        (position, direction) = (enter.position, enter.direction);
        if (distance < 0) return distance;
        float remainingDistance = path.length - distance;
        if (distance < path.enter.length)
        {
            SampleArc(path.enter, distance, out position, out direction);
            return remainingDistance;
        }
        distance -= path.enter.length;
        direction = path.enter.GetHeading(path.enter.stop);
        if (distance < path.line.length)
        {
            position = Vector2.Lerp(path.line.start, path.line.stop, distance / path.line.length);
            return remainingDistance;
        }
        distance -= path.line.length;
        position = exit.position;
        if (terminal) return remainingDistance;
        direction = exit.direction;
        if (distance < path.exit.length) SampleArc(path.exit, distance, out position, out direction);
        return remainingDistance;
    }

    void SampleArc(in Arc arc, float distance, out Vector2 position, out Vector2 direction)
    {
        float angle = arc.start + distance / arc.length * (arc.stop - arc.start);
        (position, direction) = (arc.GetPoint(angle, radius), arc.GetHeading(angle));
    }

    public void DebugPath(Colour colour) => DebugPath(path, colour);

    /// <summary>Draws a path on the ground for one frame. Used by test scenes.</summary>
    public void DebugPath(Path p, Colour colour)
    {
        if (!path.valid) return;
        var mesh = new Mesh();
        AddArcPoints(p.enter);
        mesh.Positions.Add(Vector.V3(p.line.stop));
        if (!p.terminal) AddArcPoints(p.exit);
        mesh.Colours.AddRange(mesh.Positions.Select(_ => colour));
        mesh.AddPart(Primitive.LineStrip, Enumerable.Range(0, mesh.Positions.Count));
        mesh.RecalculateBounds();
        Immediate.Draw(mesh, Matrix4x4.Identity, Resources.Find<Material>("Line"));

        void AddArcPoints(Arc arc)
        {
            const int SegmentCount = 24;
            for (int i = 0; i <= SegmentCount; i++) mesh.Positions.Add(Vector.V3(arc.GetPoint(arc.start + (arc.stop - arc.start) * i / SegmentCount, radius)));
        }
    }
}
