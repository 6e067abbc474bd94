using Clv;
using static Clv.QuindleCloudSave;

namespace Quindle;

/// <summary>For development: logs calls instead of executing them. Save slots always report success, leaderboards and statistics are not supported.</summary>
public sealed class QuindleSdkDummyImpl : SdkApi
{
    const string ProjectKey = "00000000000000000000000000000000";

    static void Note(string message) => QdLog.Log("QuindleSdkDummyImpl " + message);

    public void ShowQuindleMenu(int location) => Note("ShowQuindleMenu.");
    public void HideQuindleMenu() => Note("HideQuindleMenu.");
    public void ShowQuindleAccessButton() => Note("ShowQuindleAccessButton.");
    public void HideQuindleAccessButton() => Note("HideQuindleAccessButton.");
    public void SetLocale(QuindleSdk.Locale locale) => Note("SetLocale.");
    public void LeaveBreadcrumb(string message) => Note("LeaveBreadcrumb.");
    public void LogHandledException(Exception exception) => Note("LogHandledException");
    public void SetupCrashReport() => QdLog.Log("SetupCrashReport");
    public void UpdateCrashReportConfig() => QdLog.Log("UpdateCrashReportConfig");
    public CrashReportConfig GetCrashReportConfig() => new(ProjectKey, "guid1", null);

    public void OnPushToken(string token) => QdLog.Log("OnPushToken: ");
    public void OnDeeplinkReceived(string url, bool processedByGame) => QdLog.Log("OnDeeplinkReceived: " + url);
    public void OnMessagingEvent(QuindleMessaging.MessagingEventType type, string json) => QdLog.Log("OnMessagingEvent: " + type);
    public void SendCLEvent(string clTypeName, string eventDataJson) => Note($"SendCLEvent: {clTypeName} {eventDataJson}");

    public SdkApi.Leaderboards GetLeaderboards() => new DummyLeaderboards();
    public SdkApi.Stats GetStats() => new DummyQuindleStats();

    static Task<T> Respond<T>(string message, T answer)
    {
        QdLog.Log(message);
        return Task.Run(() => answer);
    }

    public Task<GetSlotIdsResult> GetSlotIds() => Respond("GetSlotIds: ", new GetSlotIdsResult(CloudSaveStatus.Ok));
    public Task<SaveSlotResult> SaveSlot(string slotId, SlotInfo content) => Respond("SaveSlot: " + slotId, new SaveSlotResult(CloudSaveStatus.Ok));
    public Task<ReadSlotResult> ReadSlot(string slotId) => Respond("ReadSlot: " + slotId, new ReadSlotResult(CloudSaveStatus.Ok));
    public Task<DeleteSlotResult> DeleteSlot(string slotId) => Respond("DeleteSlot: " + slotId, new DeleteSlotResult(CloudSaveStatus.Ok));
    public Task<ResolveConflictResult> ResolveConflict(string slotId, CloudSaveResolution resolution) => Respond("ResolveConflict: " + slotId, new ResolveConflictResult(CloudSaveStatus.Ok));

    public PlayerIdentity GetCurrentPlayer()
    {
        QdLog.Log("GetCurrentPlayer");
        return null;
    }

    public Task<GetPlayerIdentitiesResult> GetPlayerIdentities(List<string> playerIds) =>
        Respond("GetPlayerIdentities", new GetPlayerIdentitiesResult(RequestStatus.ErrorUnknown, null, null));

    sealed class DummyLeaderboards : SdkApi.Leaderboards
    {
        public Task<LeaderboardEntriesResult> GetTopEntries(string leaderboardName, int count) => throw new NotImplementedException();
        public Task<LeaderboardEntriesResult> GetMoreEntries(string leaderboardName, int maxEntries, string cursor, FetchDirection direction) => throw new NotImplementedException();
        public Task<LeaderboardEntriesResult> GetEntriesAroundCurrentPlayer(string leaderboardName, int maxEntries) => throw new NotImplementedException();
        public Task<LeaderboardEntryResult> GetCurrentPlayerEntry(string leaderboardName) => throw new NotImplementedException();
        public Task<LeaderboardInfoResult> GetLeaderboardInfo(string leaderboardName) => throw new NotImplementedException();
    }

    sealed class DummyQuindleStats : SdkApi.Stats
    {
        public Task<Stats.SubmitStatResult> SubmitStatNow(Stats.StatItem statItem) => throw new NotImplementedException();
        public void SubmitStat(Stats.StatItem statItem) => throw new NotImplementedException();
        public Task<Stats.AggregatedStatResult> GetAggregatedStat(string statName) => throw new NotImplementedException();
    }
}
