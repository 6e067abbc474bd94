namespace Clv;

/// <summary>Vodizuv, who rides the motorcycle and gets off at the end.</summary>
public class BreakdownVodizuv : VexelBehavior
{
    const int Layer = 50;
    /// <summary>In metres per second.</summary>
    const float StepDown = 1.4f;
    const string Riding = "BreakdownVodizuvRiding", Dismounting = "BreakdownVodizuvDismount";

    [Singleton] public static BreakdownVodizuv main;
    public Node dismountPosition;
    public CharacterManager manager;
    /// <summary>Her body. It follows more slowly when the node moves from the saddle to the ground.</summary>
    Node rig;
    Vector3 above;

    protected override void Create()
    {
        // The motorcycle moves her.
        Get<NavAgent>().enabled = false;
    }

    protected override void Start()
    {
        myAnimation.GetRequiredClip(Riding).layer = myAnimation.GetRequiredClip(Dismounting).layer = Layer;
        manager = Get<CharacterManager>();
        rig = Find("Rig");
        Get<PanSoundByScreenPosition>().Mute();
    }

    public void Dismount()
    {
        myAnimation.CrossFade(Dismounting);
        StartCoroutine(GetOff());
    }

    IEnumerator<Wait> GetOff()
    {
        yield return Wait.Seconds(2.25f);
        node.SetParent(null);
        var saddle = node.Position;
        Get<NavAgent>().enabled = true;
        manager.MoveTo(dismountPosition);
        yield return null;
        above = saddle - node.Position;
        yield return Wait.Seconds(0.25f);
        myAnimation[Riding].enabled = false;
        myAnimation.Blend(Dismounting, 0, 0.25f);
        yield return Wait.Seconds(0.25f);
        myAnimation[Dismounting].enabled = false;
        Get<PanSoundByScreenPosition>().Unmute();
    }

    protected override void LateUpdate()
    {
        if (above == default) return;
        above = Motion.MoveTowards(above, default, StepDown * Clock.Delta);
        rig.LocalPosition = node.DirectionToLocal(above);
    }
}
