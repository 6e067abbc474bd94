namespace Clv;

/// <summary>A character who watches the house. Each start of the clip plays only half of it.</summary>
public class VorozedFarmForegroundFigure : VexelBehavior
{
    ClipState anim;

    protected override void Start() => anim = myAnimation["VorozedFarmForegroundFigure"];

    // Called by the clip, which pauses halfway, and again at its beginning.
    public void OnStart() { }
    public void OnHalfway() => anim.Speed = 0;

    public void OnEnd()
    {
        anim.Speed = 0;
        anim.NormalizedTime = 0;
    }
}
