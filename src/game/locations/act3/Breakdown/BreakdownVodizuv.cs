/*
 * Takes Vodizuv from the saddle to moving on her own. Until Dismount is called, her navigation
 * agent is off and her positional sound is muted. GetOff then detaches her, hands her to the agent
 * and stores the resulting jump in bodyOffset, which LateUpdate shrinks to zero frame by frame.
 */
namespace Clv;

/// <summary>Vodizuv, who rides the motorcycle and gets off at the end.</summary>
public class BreakdownVodizuv : VexelBehavior
{
    const int Layer = 50;
    /// <summary>In metres per second.</summary>
    const float StepDownSpeed = 1.4f;
    const string RidingClip = "BreakdownVodizuvRiding", DismountClip = "BreakdownVodizuvDismount";

    [Singleton] public static BreakdownVodizuv main;
    public Node dismountPosition;
    public CharacterManager manager;
    /// <summary>Her body. It follows more slowly when the node moves from the saddle to the ground.</summary>
    Node rig;
    /// <summary>
    /// World-space vector from the node to where the body is drawn; zero means that there is
    /// nothing to smooth.
    /// </summary>
    Vector3 bodyOffset;

    protected override void Create()
    {
        // The motorcycle moves her.
        Get<NavAgent>().enabled = false;
    }

    protected override void Start()
    {
        myAnimation.GetRequiredClip(RidingClip).Layer = myAnimation.GetRequiredClip(DismountClip).Layer = Layer;
        manager = Get<CharacterManager>();
        rig = Find("Rig");
        Get<PanSoundByScreenPosition>().Mute();
    }

    public void Dismount()
    {
        myAnimation.CrossFade(DismountClip);
        StartCoroutine(GetOff());
    }

    IEnumerator<Wait> GetOff()
    {
        yield return Wait.Seconds(2.25f);
        node.SetParent(null);
        var saddlePosition = node.Position;
        Get<NavAgent>().enabled = true;
        manager.MoveTo(dismountPosition);
        yield return null;
        // Keeps the body at the saddle although the node has moved. A gap of 0.7 metres, for
        // example, closes in 0.7 / 1.4 = 0.5 seconds.
        bodyOffset = saddlePosition - node.Position;
        yield return Wait.Seconds(0.25f);
        myAnimation[RidingClip].Enabled = false;
        myAnimation.Blend(DismountClip, 0, 0.25f);
        yield return Wait.Seconds(0.25f);
        // The wait matches the 0.25 seconds of the blend, so the clip has faded out before it is
        // switched off.
        myAnimation[DismountClip].Enabled = false;
        Get<PanSoundByScreenPosition>().Unmute();
    }

    protected override void LateUpdate()
    {
        // The step that reaches zero still writes the rig, so the body ends exactly on the node
        // before this return applies.
        if (bodyOffset == default) return;
        bodyOffset = Motion.MoveTowards(bodyOffset, default, StepDownSpeed * Clock.Delta);
        rig.LocalPosition = node.DirectionToLocal(bodyOffset);
    }
}
