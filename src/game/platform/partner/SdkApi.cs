using Clv;
using static Clv.QuindleCloudSave;

namespace Quindle;

/// <summary>The services of a partner's platform.</summary>
public interface SdkApi
{
    void ShowQuindleMenu(int location);
    void HideQuindleMenu();
    void ShowQuindleAccessButton();
    void HideQuindleAccessButton();
    void SetLocale(QuindleSdk.Locale locale);

    void SetupCrashReport();
    CrashReportConfig GetCrashReportConfig();
    void UpdateCrashReportConfig();
    void LogHandledException(Exception exception);
    void LeaveBreadcrumb(string message);

    void OnPushToken(string token);
    void OnMessagingEvent(QuindleMessaging.MessagingEventType type, string json);
    void OnDeeplinkReceived(string url, bool processedByGame);
    void SendCLEvent(string clTypeName, string eventDataJson);

    Leaderboards GetLeaderboards();
    Stats GetStats();

    Task<GetSlotIdsResult> GetSlotIds();
    Task<SaveSlotResult> SaveSlot(string slotId, SlotInfo content);
    Task<ReadSlotResult> ReadSlot(string slotId);
    Task<DeleteSlotResult> DeleteSlot(string slotId);
    Task<ResolveConflictResult> ResolveConflict(string slotId, CloudSaveResolution resolution);

    /// <summary>Null while no player is signed in.</summary>
    PlayerIdentity GetCurrentPlayer();
    Task<GetPlayerIdentitiesResult> GetPlayerIdentities(List<string> playerIds);

    public interface Leaderboards
    {
        Task<LeaderboardEntriesResult> GetTopEntries(string leaderboardName, int count);
        Task<LeaderboardEntriesResult> GetMoreEntries(string leaderboardName, int maxEntries, string cursor, FetchDirection direction);
        Task<LeaderboardEntriesResult> GetEntriesAroundCurrentPlayer(string leaderboardName, int maxEntries);
        Task<LeaderboardEntryResult> GetCurrentPlayerEntry(string leaderboardName);
        Task<LeaderboardInfoResult> GetLeaderboardInfo(string leaderboardName);
    }

    public interface Stats
    {
        Task<Quindle.Stats.SubmitStatResult> SubmitStatNow(Quindle.Stats.StatItem statItem);
        void SubmitStat(Quindle.Stats.StatItem statItem);
        Task<Quindle.Stats.AggregatedStatResult> GetAggregatedStat(string statName);
    }
}
