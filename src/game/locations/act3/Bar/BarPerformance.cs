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
            state.enabled = true;
            state.weight = 0;
            state.speed = tunedSpeed;
        }
        lastVodizuvAnim = activeVodizuvAnim = vodizuv.GetRequiredClip("VodizuvDanceIdle1");
        activeVodizuvAnim.weight = 1;
        lastAnimName = "Idle1";
    }

    protected override void Update()
    {
        node.Position = node.Position with { Y = BarStaging.main.lightTime > 0.5f ? 0 : HiddenHeight };
        vodizuvBlendTime = Motion.MoveTowards(vodizuvBlendTime, 1, Clock.Delta / 2);
        float weight = Lerp.EaseInOut(0, 1, vodizuvBlendTime);
        lastVodizuvAnim.weight = 1 - weight;
        activeVodizuvAnim.weight = weight;
    }

    public void SyncVodizuvDances()
    {
        foreach (var state in vodizuv.States) state.normalizedTime = 0;
    }

    /// <summary>Ignored while the previous blend is running: the clip that is fading out would keep its weight.</summary>
    public void SetVodizuvDance(string name, float startTime)
    {
        if (name == lastAnimName || vodizuvBlendTime != 1) return;
        lastVodizuvAnim = activeVodizuvAnim;
        activeVodizuvAnim = vodizuv.GetRequiredClip("VodizuvDance" + name);
        if (startTime > -1) activeVodizuvAnim.normalizedTime = startTime;
        vodizuvBlendTime = 0;
        lastAnimName = name;
    }
}
