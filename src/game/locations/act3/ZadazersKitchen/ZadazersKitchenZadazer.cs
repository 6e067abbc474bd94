/*
 * Two sitting clips run together on animation layer 1, and blendTime alone decides their weights.
 * LookAtRavida only sets the target; Update moves blendTime towards it and derives both weights,
 * using the clip states that Start has stored.
 */
namespace Clv;

/// <summary>Zadazer looks down at the table, then at Ravida.</summary>
public class ZadazersKitchenZadazer : VexelBehavior
{
    [Singleton] public static ZadazersKitchenZadazer main;

    /// <summary>0 while she looks down, 1 while she looks at Ravida.</summary>
    public float blendTime, blendTimeTarget;
    ClipState cupState, guestState;

    protected override void Start()
    {
        cupState = AddSittingClip("ZadazerSitting1", 1);
        guestState = AddSittingClip("ZadazerSitting2", 0);
        myAnimation.SyncLayer(1);
    }

    ClipState AddSittingClip(string clip, float weight)
    {
        var state = myAnimation.GetRequiredClip(clip);
        state.Layer = 1;
        state.Enabled = true;
        state.Weight = weight;
        return state;
    }

    public void LookAtRavida() => blendTimeTarget = 1;

    protected override void Update()
    {
        // At 0.5 per second, the full change from 0 to 1 takes two seconds.
        blendTime = Motion.MoveTowards(blendTime, blendTimeTarget, 0.5f * Clock.Delta);
        cupState.Weight = Lerp.EaseInOut(1, 0, blendTime);
        guestState.Weight = Lerp.EaseInOut(0, 1, blendTime);
    }
}
