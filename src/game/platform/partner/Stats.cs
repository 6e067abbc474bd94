namespace Quindle;

/// <summary>Statistics that the platform stores and aggregates for the player.</summary>
public class Stats
{
    public enum StatsStatus
    {
        Ok = 0, ErrorUnknown = 1000, ErrorStatValueNotFound = 1001, ErrorNetwork = 1003, ErrorPlatformNotInitialized = 1004, ErrorUserProfileNotSelected = 1005,
        ErrorInterruptedByProfileSwitch = 1006, ErrorInternal = 1009, ErrorTimedOut = 1011, ErrorUnavailable = 1012, ErrorUnknownStat = 2000, ErrorArchivedStat = 2001,
    }

    public sealed record StatItem(string name, long value);
    public sealed record AggregatedStat(string name, long value);
    public sealed record SubmitStatResult(StatsStatus status, StatItem submittedStat = null, AggregatedStat aggregatedStat = null);
    public sealed record AggregatedStatResult(StatsStatus status, AggregatedStat aggregatedStat = null);

    static SdkApi.Stats Service => SdkHolder.qdsdk.GetStats();

    /// <summary>There is no response.</summary>
    public static void SubmitStat(StatItem statItem) => Service.SubmitStat(statItem);
    public static Task<SubmitStatResult> SubmitStatNow(StatItem statItem) => Service.SubmitStatNow(statItem);
    public static Task<AggregatedStatResult> GetAggregatedStat(string statName) => Service.GetAggregatedStat(statName);
}

/// <summary>The rankings of players.</summary>
public static class Leaderboards
{
    static SdkApi.Leaderboards Service => SdkHolder.qdsdk.GetLeaderboards();

    public static Task<LeaderboardEntriesResult> GetTopEntries(string leaderboardName, int maxEntries) => Service.GetTopEntries(leaderboardName, maxEntries);
    public static Task<LeaderboardEntriesResult> GetMoreEntries(string leaderboardName, int maxEntries, string cursor, FetchDirection direction) =>
        Service.GetMoreEntries(leaderboardName, maxEntries, cursor, direction);
    public static Task<LeaderboardEntriesResult> GetEntriesAroundCurrentPlayer(string leaderboardName, int maxEntries) => Service.GetEntriesAroundCurrentPlayer(leaderboardName, maxEntries);
    public static Task<LeaderboardEntryResult> GetCurrentPlayerEntry(string leaderboardName) => Service.GetCurrentPlayerEntry(leaderboardName);
    public static Task<LeaderboardInfoResult> GetLeaderboardInfo(string leaderboardName) => Service.GetLeaderboardInfo(leaderboardName);
}
