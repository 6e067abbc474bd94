/*
 * Builds a new Noodle from both nodes every frame, so the drawn path follows when a node moves or
 * when radius or terminal changes.
 */
namespace Clv;

/// <summary>Draws the shortest smooth path to another node, and a point on it.</summary>
public class NoodleTest : VexelBehavior
{
    static readonly Colour pathColour = new(1, 0.85f, 0.3f), travellerColour = new(0, 0.5f, 1);

    public Node endpoint;
    public float radius = 1, distance;
    public bool terminal;

    protected override void LateUpdate()
    {
        var noodle = new Noodle(radius, terminal);
        noodle.FromTransforms(node, endpoint);
        noodle.Resolve();
        noodle.DebugPath(pathColour);
        DebugDraw.Ray(node.Position, node.Forward, pathColour);
        DebugDraw.Ray(endpoint.Position, endpoint.Forward, pathColour);
        // Comes after Resolve, because the point is looked up on the path that was worked out
        // there.
        noodle.Travel(distance, out var position, out var direction);
        DebugDraw.Ray(Vector.V3(position), Vector.V3(direction), travellerColour);
    }
}
