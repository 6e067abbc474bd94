namespace Clv;

/// <summary>Camera position at one end of the rails. On narrow screens, it stays closer to the tram.</summary>
public class DavivurMineView : VexelBehavior
{
    const float ReferenceAspect = 16 / 9f;

    public DavivurMineTram tram;
    float initialX;

    protected override void Start() => initialX = node.LocalPosition.X;

    protected override void LateUpdate()
    {
        float tramX = -tram.body.LocalPosition.X;
        node.LocalPosition = node.LocalPosition with { X = tramX + (initialX - tramX) * Math.Min(Camera.Main.aspect / ReferenceAspect, 1) };
    }
}
