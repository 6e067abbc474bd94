namespace Clv;

/// <summary>Shows more of what lies ahead than of what lies behind.</summary>
public class DavivurMineLead : VexelBehavior
{
    public DavivurMineTram tram;
    /// <summary>At full speed, in metres.</summary>
    public float most = 4;
    public float smoothing = 1.2f;
    float change;

    protected override void LateUpdate()
    {
        float ahead = Maths.DampedSpring(node.LocalPosition.X, most * DavivurMineView.Width * tram.velocity / tram.maxSpeedRange.Y, ref change, smoothing);
        node.LocalPosition = node.LocalPosition with { X = ahead };
    }
}
