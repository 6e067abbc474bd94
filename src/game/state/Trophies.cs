/*
 * Names the story's achievements and accepts awards for them, which become log lines; nothing is
 * stored, so the status is UNKNOWN for every type.
 */
namespace Clv;

/// <summary>Achievements of the story. No service is connected: an award is only logged.</summary>
public static class Trophies
{
    public enum TrophyStatus { UNKNOWN, PENDING, UNEARNED, EARNED }

    public enum TrophyType
    {
        PAPERCLIP_LABYRINTH, ORGAN_PERFORMANCE, HEADPHONES, MINE_HYPNOSIS, ORRIN_AND_MAEVE, PAPER_BOAT_MUSEUM,
        PAPER_BOAT_DISTILLERY, ZAVERI_DEATH, RESTAURANT_DISHES, RERADORUVI, TIKI_PHONE, JERKY, MOUND_PATH,
        FINISH_ACT_1, FINISH_ACT_2, FINISH_ACT_3, FINISH_ACT_4, FINISH_ACT_4_AGAIN, FINISH_ACT_5,
        /// <summary>
        /// QuitInterlude calculates these from FINISH_GH, so their order matters.
        /// </summary>
        FINISH_GH, FINISH_CT, FINISH_CFTR, FINISH_VZZZ, FINISH_ZAVAZ,
        /// <summary>
        /// Must stay last: its value, 24, is the number of trophies before it.
        /// </summary>
        TOTAL,
    }

    public static void AwardTrophy(TrophyType type) => DebugManager.Log("Award trophy: " + type, DebugMask.Trophies);
    public static TrophyStatus GetStatus(TrophyType type) => TrophyStatus.UNKNOWN;
}
