namespace Clv;

/// <summary>Plays the idle clip of a horse, wags its tail, and flicks it at random intervals.</summary>
public class BarricadeHorse : VexelBehavior
{
    const string TailBone = "HorseArmature/Root/Hip/Tail1", WagClip = "BarricadeHorseTailwag";
    static readonly string[] flickClips = ["BarricadeHorseTailflick1", "BarricadeHorseTailflick2"];

    public string idleAnimation = "BarricadeHorseIdle";
    /// <summary>Seconds before the idle clip and the wagging start, so that the horses do not move in step.</summary>
    public float offset;
    /// <summary>Speed of the wagging tail.</summary>
    public float speed = 1;
    public ClipState idle, tailwag, tailflick1, tailflick2;
    public Node tail1;

    protected override void Start()
    {
        idle = myAnimation.GetRequiredClip(idleAnimation);
        tail1 = node.Find(TailBone);
        tailwag = AddTailClip(WagClip, 3, speed);
        tailflick1 = AddTailClip(flickClips[0], 4, 0.5f);
        tailflick2 = AddTailClip(flickClips[1], 4, 0.5f);
        StartCoroutine(Idle());
        StartCoroutine(FlickTail());
    }

    ClipState AddTailClip(string clip, int layer, float speed)
    {
        var state = myAnimation.GetRequiredClip(clip);
        (state.Layer, state.Speed) = (layer, speed);
        state.AddBone(tail1);
        return state;
    }

    IEnumerator<Wait> Idle()
    {
        yield return Wait.Seconds(offset);
        myAnimation.Play(idleAnimation);
        myAnimation.Play(WagClip);
        idle.NormalizedTime = tailwag.NormalizedTime = 0;
    }

    IEnumerator<Wait> FlickTail()
    {
        while (true)
        {
            string flick = flickClips[SharedRandom.Value < 0.5f ? 0 : 1];
            myAnimation.Play(flick);
            myAnimation.Blend(flick, 0, 1);
            yield return Wait.Seconds(2 + 3 * SharedRandom.Value);
        }
    }
}
