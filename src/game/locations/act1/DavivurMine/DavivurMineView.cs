namespace Clv;

/// <summary>Camera position at one end of the rails. On narrow screens, it stays closer to the tram.</summary>
public class DavivurMineView : VexelBehavior
{
    const float UsualAspect = 16 / 9f;

    public DavivurMineTram tram;
    float place;

    protected override void Start() => place = node.LocalPosition.X;

    protected override void LateUpdate()
    {
        float beside = -tram.body.LocalPosition.X;
        node.LocalPosition = node.LocalPosition with { X = beside + (place - beside) * Math.Min(Camera.Main.aspect / UsualAspect, 1) };
    }
}
