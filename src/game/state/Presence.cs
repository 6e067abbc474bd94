namespace Clv;

/// <summary>The current act or interlude, for a platform that displays it.</summary>
public static class Presence
{
    public enum PresenceType
    {
        PLAYING_ACT1, PLAYING_ACT1_5, PLAYING_ACT2, PLAYING_ACT2_5, PLAYING_ACT3, PLAYING_ACT3_5,
        PLAYING_ACT4, PLAYING_ACT4_5, PLAYING_ACT5, PLAYING_ACT5_5,
        TOTAL,
    }

    public static PresenceType s_curType = PresenceType.TOTAL;

    public static void SetPresence(PresenceType type) => s_curType = type;
}
