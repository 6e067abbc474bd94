using Engine.Shapes;

namespace Clv;

/// <summary>The navigation mesh of a road. The shuttle keeps to the middle, characters can use the full width.</summary>
public class DistilleryRoad : VexelBehavior
{
    public Vector2[] points = [];
    public float width = 9;
    /// <summary>Width of the strip on either side that only characters can use, in metres.</summary>
    public float verge = 1.8f;

    protected override void Create()
    {
        var line = Ribbon.CreateCurve(points, 4);
        var (left, right) = Ribbon.CreateOffsetLines(line, width / 2);
        var (middleLeft, middleRight) = Ribbon.CreateOffsetLines(line, width / 2 - verge);
        AddNavMesh(left, middleLeft, NavMeshLayer.Curb);
        AddNavMesh(middleLeft, middleRight, NavMeshLayer.Default);
        AddNavMesh(middleRight, right, NavMeshLayer.Curb);
    }

    void AddNavMesh(Vector2[] from, Vector2[] to, NavMeshLayer area)
    {
        for (int i = 1; i < from.Length; i++)
            node.Add(new NavMesh { outline = [ToGround(from[i - 1]), ToGround(from[i]), ToGround(to[i]), ToGround(to[i - 1])], area = (int)area });

        static Vector3 ToGround(Vector2 p) => new(p.X, 0, p.Y);
    }
}
