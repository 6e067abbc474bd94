namespace Clv;

/// <summary>Keeps its node on a line, beside what it follows.</summary>
public class CameraRail : VexelBehavior
{
    public Node direction, target;
}
