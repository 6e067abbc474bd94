namespace Clv;

/// <summary>Follows its target, but stays within a ring.</summary>
public class MuseumRadialClamp : VexelBehavior
{
    /// <summary>Smallest and largest distance from the centre, in metres.</summary>
    public Vector2 range;
    public Node center, target;

    protected override void Start() => node.Position = target.Position;

    protected override void Update() => Step();

    public void Step()
    {
        var offset = target.Position - center.Position;
        var direction = (offset with { Y = 0 }).Normalized();
        node.Position = center.Position + direction * Math.Clamp(offset.Length(), range.X, range.Y);
    }
}
