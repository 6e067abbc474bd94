/*
 * Update watches globalAmp, which DavivurMineRemainsCellphone sets to twice the smoothed trance.
 * Reaching 0.7, a trance of 0.35, is remembered, and the award follows once the value has dropped
 * below 0.1.
 */
namespace Clv;

/// <summary>Awards a trophy when a strong trance has been broken.</summary>
public class DavivurMineRemainsTrophy : Behaviour
{
    public bool hitMaxWarp, didTrophyTrigger;

    protected override void Update()
    {
        float amplitude = DavivurMineRemainsWaves.globalAmp;
        hitMaxWarp |= amplitude >= 0.7f;
        if (amplitude < 0.1f && hitMaxWarp && !didTrophyTrigger)
        {
            // Without this, the award would repeat in every frame that the amplitude stays low.
            didTrophyTrigger = true;
            GameStateManager.SetGameVar("one:davivur-mine-hypnosis", true);
            Trophies.AwardTrophy(Trophies.TrophyType.MINE_HYPNOSIS);
        }
        DebugManager.Set("hit max warp", hitMaxWarp);
        DebugManager.Set("global amp", amplitude);
    }
}
