/*
 * Turns each text file into one curve, named after the file, with a spline for each path in it.
 * Read fills three lists that share an index, so a header line has to add to all of them, and a
 * point goes to the latest path. CreateSmoothPath then works out the Bezier handles, which the
 * text does not contain. A line that fits neither form is logged and skipped, and reading goes on.
 */
namespace Clv;

/// <summary>Reads paths from text: "path NAME" or "path NAME closed", then a line "x y z" for each point, optionally followed by radius and tilt. The path is smoothed between the points.</summary>
sealed class PathFiles() : ResourceKind<Curve>("Paths")
{
    const string PathPrefix = "path ";

    protected override bool HasOneResourcePerFile => true;

    protected override IEnumerable<(string, Curve)> Read(TextAsset file)
    {
        var names = new List<string>();
        var points = new List<List<CurveData.BezierPoint>>();
        var closed = new List<bool>();
        int lineNumber = 0;
        foreach (string raw in file.Text.Split('\n'))
        {
            // Counted before blank lines are skipped, so that the error message gives the line's
            // real place in the file.
            lineNumber++;
            // Trim also removes the "\r" that Windows line ends leave after the split.
            string line = raw.Split('#')[0].Trim();
            if (line == "") continue;
            if (line.StartsWith(PathPrefix))
            {
                // The line is already trimmed, so something follows the prefix and words[1]
                // exists.
                var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                names.Add(words[1]);
                closed.Add(words is [_, _, "closed"]);
                points.Add([]);
            }
            else if (points.Count > 0 && ParsePoint(line) is { } point) points[^1].Add(point);
            else Log.Error($"{file.Path}:{lineNumber}: \"{line}\" is neither \"path NAME\" nor a point of a path");
        }
        var curve = new Curve
        {
            data = new CurveData { name = file.Name, splines = [.. points.Select((p, i) => CreateSmoothPath([.. p], closed[i]))] },
            splines = [.. names.Select(name => new Curve.Spline { name = name })],
        };
        curve.Regenerate();
        return [(file.Name, curve)];
    }

    static CurveData.BezierPoint ParsePoint(string line)
    {
        try
        {
            var numbers = Values.ParseNumbers(line);
            // Missing numbers become 0: "1 2 3" gives radius 0 and tilt 0.
            return numbers.Length is < 3 or > 5 ? null : new CurveData.BezierPoint { co = numbers[..3], radius = numbers.ElementAtOrDefault(3), tilt = numbers.ElementAtOrDefault(4) };
        }
        catch (FormatException)
        {
            return null;
        }
    }

    /// <summary>Makes the path at each point parallel to the line between its two neighbours.</summary>
    static CurveData.Spline CreateSmoothPath(CurveData.BezierPoint[] points, bool closed)
    {
        for (int i = 0; i < points.Length; i++)
        {
            Vector3 position = points[i].Position, previous = GetNeighbour(i - 1), next = GetNeighbour(i + 1);
            var tangent = (next - previous).Normalized();
            // Each handle lies a third of the way to its neighbour's distance. For points at x =
            // 0, 3 and 9, the middle one gets handles at 2 and 5.
            points[i].handle_left = ToArray(position - tangent * Vector3.Distance(previous, position) / 3);
            points[i].handle_right = ToArray(position + tangent * Vector3.Distance(position, next) / 3);
        }
        return new CurveData.Spline { type = "BEZIER", bezier_points = points, use_cyclic_u = closed };

        // At the ends of an open path the point is its own neighbour, so the outer handle falls on
        // the point itself.
        Vector3 GetNeighbour(int i) => points[closed ? Maths.Mod(i, points.Length) : Math.Clamp(i, 0, points.Length - 1)].Position;

        static float[] ToArray(Vector3 v) => [v.X, v.Y, v.Z];
    }
}
