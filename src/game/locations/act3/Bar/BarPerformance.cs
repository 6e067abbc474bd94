namespace Clv;

/// <summary>Shows the performing Vodizuv and Derado while only the stage is lit, and blends between her dances.</summary>
public class BarPerformance : VexelBehavior
{
    const float HiddenHeight = -100;

    [Singleton] public static BarPerformance main;

    public ClipPlayer vodizuv;
    public float tunedSpeed = 1;
    public ClipState lastVodizuvAnim, activeVodizuvAnim;
    /// <summary>0 for the previous dance, 1 for the active one.</summary>
    public float vodizuvBlendTime;
    public string lastAnimName;

    protected override void Start()
    {
        foreach (var state in vodizuv.States)
        {
            state.Enabled = true;
            state.Weight = 0;
            state.Speed = tunedSpeed;
        }
        lastVodizuvAnim = activeVodizuvAnim = vodizuv.GetRequiredClip("VodizuvDanceIdle1");
        activeVodizuvAnim.Weight = 1;
        lastAnimName = "Idle1";
    }

    protected override void Update()
    {
        node.Position = node.Position with { Y = BarStaging.main.lightTime > 0.5f ? 0 : HiddenHeight };
        vodizuvBlendTime = Motion.MoveTowards(vodizuvBlendTime, 1, Clock.Delta / 2);
        float weight = Lerp.EaseInOut(0, 1, vodizuvBlendTime);
        lastVodizuvAnim.Weight = 1 - weight;
        activeVodizuvAnim.Weight = weight;
    }

    public void SyncVodizuvDances()
    {
        foreach (var state in vodizuv.States) state.NormalizedTime = 0;
    }

    /// <summary>Ignored while the previous blend is running: the clip that is fading out would keep its weight.</summary>
    public void SetVodizuvDance(string name, float startTime)
    {
        if (name == lastAnimName || vodizuvBlendTime != 1) return;
        lastVodizuvAnim = activeVodizuvAnim;
        activeVodizuvAnim = vodizuv.GetRequiredClip("VodizuvDance" + name);
        if (startTime > -1) activeVodizuvAnim.NormalizedTime = startTime;
        vodizuvBlendTime = 0;
        lastAnimName = name;
    }
}
