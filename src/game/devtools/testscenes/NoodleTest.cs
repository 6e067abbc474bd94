namespace Clv;

/// <summary>Draws the smoothest path to another node, and a point that moves along it.</summary>
public class NoodleTest : VexelBehavior
{
    static readonly Colour way = new(1, 0.85f, 0.3f), traveller = new(0, 0.5f, 1);

    public Node endpoint;
    public float radius = 1, distance;
    public bool terminal;

    protected override void LateUpdate()
    {
        var noodle = new Noodle(radius, terminal);
        noodle.FromTransforms(node, endpoint);
        noodle.Resolve();
        noodle.DebugPath(way);
        DebugDraw.Ray(node.Position, node.Forward, way);
        DebugDraw.Ray(endpoint.Position, endpoint.Forward, way);
        noodle.Travel(distance, out var position, out var direction);
        DebugDraw.Ray(Vector.V3(position), Vector.V3(direction), traveller);
    }
}
