/*
 * Start sets up the layered clips, then starts two independent coroutines. Idle waits for the
 * offset and starts the lasting clips once, while FlickTail loops without end and does not wait
 * for the offset.
 */
namespace Clv;

/// <summary>Lets the horse graze, wag its tail, and flick it now and then.</summary>
public class VorozedFarmHorse : VexelBehavior
{
    /// <summary>Seconds until the horse begins to graze and to wag its tail.</summary>
    public float offset;
    public float speed = 1;
    public Node neck1, tail1;

    protected override void Start()
    {
        PrepareClip("VorozedHorseGrazing", 2, speed, neck1);
        PrepareClip("VorozedHorseTailwag", 3, speed, tail1);
        PrepareClip("VorozedHorseTailflick1", 4, 0.5f, tail1);
        PrepareClip("VorozedHorseTailflick2", 4, 0.5f, tail1);
        StartCoroutine(Idle());
        StartCoroutine(FlickTail());
    }

    void PrepareClip(string clip, int layer, float clipSpeed, Node bone)
    {
        var state = myAnimation[clip];
        state.Layer = layer;
        state.Speed = clipSpeed;
        // Limits the clip to this bone, so that grazing moves the neck and the tail clips the
        // tail, over the idle clip.
        state.AddBone(bone);
    }

    IEnumerator<Wait> Idle()
    {
        yield return Wait.Seconds(offset);
        foreach (string clip in (string[])["VorozedHorseIdle", "VorozedHorseGrazing", "VorozedHorseTailwag"]) myAnimation.Play(clip).Time = 0;
    }

    IEnumerator<Wait> FlickTail()
    {
        while (true)
        {
            string clip = SharedRandom.Value < 0.5f ? "VorozedHorseTailflick1" : "VorozedHorseTailflick2";
            myAnimation.Play(clip);
            // Fades the flick out over 1 second, so it is gone before the next one, which comes 2
            // to 5 seconds later.
            myAnimation.Blend(clip, 0, 1);
            yield return Wait.Seconds(2 + 3 * SharedRandom.Value);
        }
    }
}
