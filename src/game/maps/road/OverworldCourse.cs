using Engine.Shapes;

namespace Clv;

/// <summary>A course on the map, such as a road or a river. The terrain is level along it.</summary>
[Order(-20)]
public class OverworldCourse : VexelBehavior
{
    /// <summary>Straight segments between two points. The drawn line has the same number.</summary>
    public const int SegmentsBetweenPoints = 8;

    /// <summary>Horizontal positions: x to the right, y forwards. Roads are connected where they share a point.</summary>
    public Vector2[] points = [];
    public bool drivable = true;
    /// <summary>The course is on the map only if this condition is met when the scene starts. Empty: always.</summary>
    public string condition = "";
    /// <summary>Width of the level terrain on each side.</summary>
    public float levelWidth = 0.5f;

    protected override void Create()
    {
        if (!GameStateManager.CheckCondition(condition, true)) node.IsActive = false;
    }

    public Vector2[] Line => Ribbon.CreateCurve(points, SegmentsBetweenPoints);
}
