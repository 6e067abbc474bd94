namespace Clv;

/// <summary>A line that follows the finger and fades behind it.</summary>
public class Trail : VexelBehavior
{
    public static Trail main;
    public static void Point(Vector2 pos, bool first) { }
}
