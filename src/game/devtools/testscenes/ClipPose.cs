namespace Clv;

/// <summary>Holds a node at one moment of a clip, for inspection.</summary>
public class ClipPose : Behaviour
{
    public string clip;
    /// <summary>From 0 to 1.</summary>
    public float normalizedTime;

    protected override void Start()
    {
        var state = Get<ClipPlayer>().Play(clip);
        if (state == null) return;
        state.Speed = 0;
        state.NormalizedTime = normalizedTime;
    }
}
