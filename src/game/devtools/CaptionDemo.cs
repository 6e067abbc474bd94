namespace Clv;

/// <summary>Keeps one subtitle on screen.</summary>
public class CaptionDemo : Behaviour
{
    public string us, tid;

    protected override void Start() => Subtitler.main.LocAndSet(us, tid, Subtitler.main.layer_loc, float.PositiveInfinity);
}
