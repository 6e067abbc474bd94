namespace Clv;

/// <summary>A small four-wheeled cart that finds its own way.</summary>
public class DistilleryShuttle : VexelBehavior
{
    public static DistilleryShuttle main;

    public float maxSpeed = 8;
    public float speed;
    public bool idling = true;
    /// <summary>Nobody may walk where it stands.</summary>
    public bool shuttleOnlyArea;
    public bool enableHeadlights = true;
    /// <summary>How bright the headlights are.</summary>
    public float lights;

    public float normalizedSpeed => speed / maxSpeed;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
    }
}
