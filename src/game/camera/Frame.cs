namespace Clv;

/// <summary>Where a thing shows on the screen, and how large.</summary>
public class Frame : VexelBehavior
{
    public enum Subject { Empty, Points, Prop, Creature, Person }

    /// <summary>The least size in metres, across and up the picture.</summary>
    public Vector2 min;
    public Subject subject;
    public Vector3 center;

    public static Frame GetOrCreate(Node t) => t.GetBelow<Frame>(false) ?? t.Add<Frame>();
    public Rect GetViewportRect() => default;
    public Rect GetScreenRect() => default;
    public Rect GetCanvasRect() => default;
    public float GetNormalizedDepth() => 0;
}
