namespace Clv;

/// <summary>Somebody who looks at the house, and moves half as often as one expects.</summary>
public class VorozedFarmForegroundFigure : VexelBehavior
{
    ClipState anim;

    protected override void Start() => anim = myAnimation["VorozedFarmForegroundFigure"];

    // The clip calls these: it waits in the middle, and again at its beginning.
    public void OnStart() { }
    public void OnHalfway() => anim.speed = 0;

    public void OnEnd()
    {
        anim.speed = 0;
        anim.normalizedTime = 0;
    }
}
