using Engine.Shapes;

namespace Clv;

/// <summary>The navigation mesh of a road. The shuttle keeps to the middle, characters can use the full width.</summary>
public class DistilleryRoad : VexelBehavior
{
    public Vector2[] points = [];
    public float width = 9;
    /// <summary>Width of the strip on either side that only characters can use, in metres.</summary>
    public float vergeWidth = 1.8f;

    protected override void Create()
    {
        var centreLine = Ribbon.CreateCurve(points, 4);
        var (left, right) = Ribbon.CreateOffsetLines(centreLine, width / 2);
        var (innerLeft, innerRight) = Ribbon.CreateOffsetLines(centreLine, width / 2 - vergeWidth);
        AddNavMesh(left, innerLeft, NavMeshLayer.Curb);
        AddNavMesh(innerLeft, innerRight, NavMeshLayer.Default);
        AddNavMesh(innerRight, right, NavMeshLayer.Curb);
    }

    void AddNavMesh(Vector2[] leftEdge, Vector2[] rightEdge, NavMeshLayer area)
    {
        for (int i = 1; i < leftEdge.Length; i++)
            node.Add(new NavMesh { outline = [ToGround(leftEdge[i - 1]), ToGround(leftEdge[i]), ToGround(rightEdge[i]), ToGround(rightEdge[i - 1])], area = (int)area });

        static Vector3 ToGround(Vector2 p) => new(p.X, 0, p.Y);
    }
}
