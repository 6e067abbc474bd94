namespace Clv;

/// <summary>She looks at her cup, and then at whoever sits there.</summary>
public class ZadazersKitchenZadazer : VexelBehavior
{
    [Singleton] public static ZadazersKitchenZadazer main;

    /// <summary>From the first way of sitting to the second.</summary>
    public float blendTime, blendTimeTarget;
    ClipState cup, guest;

    protected override void Start()
    {
        cup = Sit("ZadazerSitting1", 1);
        guest = Sit("ZadazerSitting2", 0);
        myAnimation.SyncLayer(1);
    }

    ClipState Sit(string clip, float weight)
    {
        var state = myAnimation.GetRequiredClip(clip);
        state.layer = 1;
        state.enabled = true;
        state.weight = weight;
        return state;
    }

    public void LookAtRavida() => blendTimeTarget = 1;

    protected override void Update()
    {
        blendTime = Motion.MoveTowards(blendTime, blendTimeTarget, 0.5f * Clock.Delta);
        cup.weight = Lerp.EaseInOut(1, 0, blendTime);
        guest.weight = Lerp.EaseInOut(0, 1, blendTime);
    }
}
