namespace Clv;

/// <summary>The picture of one end of the rails. In a narrow window it stays nearer to the tram.</summary>
public class DavivurMineView : VexelBehavior
{
    const float UsualAspect = 16 / 9f;

    public DavivurMineTram tram;
    float place;

    /// <summary>1 in a window that is as wide as usual, less in a narrow one.</summary>
    public static float Width => Math.Min(Camera.Main.aspect / UsualAspect, 1);

    protected override void Start() => place = node.LocalPosition.X;

    protected override void LateUpdate()
    {
        float beside = -tram.body.LocalPosition.X;
        node.LocalPosition = node.LocalPosition with { X = beside + (place - beside) * Width };
    }
}
