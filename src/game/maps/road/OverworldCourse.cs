using Engine.Shapes;

namespace Clv;

/// <summary>A road or a river as the map draws it. The land lies level along it.</summary>
[Order(-20)]
public class OverworldCourse : VexelBehavior
{
    /// <summary>Straight pieces from point to point, as many as its picture has.</summary>
    public const int Pieces = 8;

    /// <summary>Across and forward. Roads meet where they share a point.</summary>
    public Vector2[] points = [];
    public bool drivable = true;
    /// <summary>Some roads are only on the map once somebody knows of them.</summary>
    public string condition = "";
    /// <summary>How far to each side the land is level.</summary>
    public float level = 0.5f;

    protected override void Create()
    {
        if (!GameStateManager.CheckCondition(condition, true)) node.Active = false;
    }

    public Vector2[] Line => Ribbon.Along(points, Pieces);
}
