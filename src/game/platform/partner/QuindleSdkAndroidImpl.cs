using Clv;
using static Clv.QuindleCloudSave;

namespace Quindle;

/// <summary>Calls the platform's own object, and receives its events.</summary>
public sealed class QuindleSdkAndroidImpl(IPartnerBridge bridge) : SdkApi, IPartnerCallback
{
    public const string QD_TOLVAN_SDK_JAVA_OBJECT_NAME = "QdTolvanSdk";

    IPartnerObject qdgSdkImpl;
    readonly Lock serviceLock = new();
    QuindleAndroidLeaderboard leaderboards;
    QuindleAndroidStats stats;
    CrashReporter reporter;
    volatile CrashReportConfig crashReportConfig;

    IPartnerObject qdgSdk
    {
        get
        {
            if (qdgSdkImpl != null) return qdgSdkImpl;
            var made = bridge.Create(QD_TOLVAN_SDK_JAVA_OBJECT_NAME);
            QdLog.Log("SdkBridge calling init");
            made.Call("init", bridge.Activity);
            made.Call("registerQuindleCallback", this);
            QdLog.Log("SdkBridge init called");
            return qdgSdkImpl = made;
        }
    }

    /// <summary>Receives an event, on a thread of the platform.</summary>
    void IPartnerCallback.Invoke(string operation, params object[] arguments)
    {
        try
        {
            QuindleEventSenderImpl.AddQuindleEvent((string)arguments[0]);
        }
        catch (Exception failure)
        {
            QdLog.Log($"{operation} could not be read: {failure.Message}");
        }
    }

    void Ask(string note, string operation, params object[] arguments)
    {
        QdLog.Log(note);
        qdgSdk.Call(operation, arguments);
    }

    public void ShowQuindleMenu(int location) => Ask("QuindleSdkAndroidImpl ShowQuindleMenu", "showQuindleMenu", bridge.Activity, location);
    public void HideQuindleMenu() => Ask("QuindleSdkAndroidImpl HideQuindleMenu", "hideQuindleMenu", bridge.Activity);
    public void ShowQuindleAccessButton() => Ask("QuindleSdkAndroidImpl ShowQuindleAccessButton", "showQuindleAccessButton", bridge.Activity);
    public void HideQuindleAccessButton() => Ask("QuindleSdkAndroidImpl HideQuindleAccessButton", "hideQuindleAccessButton", bridge.Activity);
    public void SetLocale(QuindleSdk.Locale locale) => Ask("QuindleSdkAndroidImpl SetLocale", "setLocale", locale.language, locale.country, locale.variant);
    public void OnPushToken(string token) => Ask("Android OnPushToken:", "onPushToken", token);
    public void OnMessagingEvent(QuindleMessaging.MessagingEventType type, string json) => Ask($"Android OnMessagingEvent: {type} intVal={(int)type}", "onMessagingEvent", (int)type, json);
    public void OnDeeplinkReceived(string url, bool processedByGame) => Ask($"Android OnDeeplinkReceived:{url} processedByGame:{processedByGame}", "onDeeplinkReceived", url, processedByGame);
    public void SendCLEvent(string clTypeName, string eventDataJson) => Ask("QuindleSdkAndroidImpl SendInGameEvent", "sendCLEvent", clTypeName, eventDataJson);

    // ---- crash reports

    public void SetupCrashReport()
    {
        QdLog.Log("SetupCrashReport");
        UpdateCrashReportConfig();
        string native = (string)qdgSdk.Call("getQdgSdkVersion"), tolvan = (string)qdgSdk.Call("getTolvanSdkVersion");
        QdLog.Log("nativeSdkVersion " + native);
        QdLog.Log("tolvanSdkVersion " + tolvan);
        reporter = new CrashReporter(metadata =>
        {
            metadata["User.guid"] = crashReportConfig.guid;
            metadata["Quindle.tolvanSdkVersion"] = tolvan;
            metadata["Quindle.nativeSdkVersion"] = native;
        });
    }

    public CrashReportConfig GetCrashReportConfig()
    {
        QdLog.Log("QuindleSdkAndroidImpl GetCrashReportConfig");
        return QuindleJavaConverter.ToCrashReportConfig((IPartnerObject)qdgSdk.Call("getCrashReporterConfig"));
    }

    public void UpdateCrashReportConfig()
    {
        crashReportConfig = GetCrashReportConfig();
        QdLog.Log("UpdateCrashReportConfig guid: " + crashReportConfig.guid);
    }

    public void LogHandledException(Exception exception) => reporter.Notify(exception);

    public void LeaveBreadcrumb(string message)
    {
        reporter.LeaveBreadcrumb(message);
        QdLog.Log(message);
    }

    // ---- services

    public SdkApi.Leaderboards GetLeaderboards()
    {
        lock (serviceLock) return leaderboards ??= new QuindleAndroidLeaderboard(qdgSdk);
    }

    public SdkApi.Stats GetStats()
    {
        lock (serviceLock) return stats ??= new QuindleAndroidStats(qdgSdk);
    }

    // ---- save slots, encoded as Base64

    Task<T> AskSlot<T>(string note, string operation, object[] arguments, Func<CloudSaveStatus, SlotInfo, ConflictResolution, T> build)
    {
        var answer = new PartnerResponse<T>(told =>
        {
            var status = (CloudSaveStatus)(int)told[0];
            string data = told[1]?.ToString(), remoteData = told[2]?.ToString();
            QdLog.Log($"{operation} status: {status} data: ({data?.Length ?? 0}) remoteData: ({remoteData?.Length ?? 0})");
            SlotInfo local = new(Decode(data)), remote = new(Decode(remoteData));
            return build(status, local, status == CloudSaveStatus.SlotConflict ? new ConflictResolution(local, remote) : null);
        }, build(CloudSaveStatus.ErrorUnknown, null, null));
        Ask(note, operation, [.. arguments, answer]);
        return answer.Result;
    }

    static byte[] Decode(string text) => text == null ? null : Convert.FromBase64String(text);

    public Task<GetSlotIdsResult> GetSlotIds()
    {
        var answer = new PartnerResponse<GetSlotIdsResult>(told =>
        {
            var ids = QuindleJavaConverter.Items(told[1]).Select(id => id.ToString()).ToList();
            QdLog.Log($"getSlotIds status: {told[0]} slotIds: {string.Join(", ", ids)}");
            return new GetSlotIdsResult((CloudSaveStatus)(int)told[0], ids);
        }, new GetSlotIdsResult(CloudSaveStatus.ErrorUnknown, []));
        Ask("GetSlotIds:", "getSlotIds", answer);
        return answer.Result;
    }

    public Task<SaveSlotResult> SaveSlot(string slotId, SlotInfo content) =>
        AskSlot("SaveSlot id: " + slotId, "saveSlot", [slotId, content.data == null ? null : Convert.ToBase64String(content.data)], static (status, _, conflict) => new SaveSlotResult(status, conflict));
    public Task<ReadSlotResult> ReadSlot(string slotId) =>
        AskSlot("ReadSlot id: " + slotId, "readSlot", [slotId], static (status, slot, conflict) => new ReadSlotResult(status, slot, conflict));
    public Task<DeleteSlotResult> DeleteSlot(string slotId) =>
        AskSlot("DeleteSlot id: " + slotId, "deleteSlot", [slotId], static (status, _, conflict) => new DeleteSlotResult(status, conflict));
    public Task<ResolveConflictResult> ResolveConflict(string slotId, CloudSaveResolution resolution) =>
        AskSlot($"ResolveConflict id: {slotId}, resolution: {resolution}", "resolveConflict", [slotId, (int)resolution], static (status, _, _) => new ResolveConflictResult(status));

    // ---- players

    public PlayerIdentity GetCurrentPlayer()
    {
        QdLog.Log("GetCurrentPlayer");
        return qdgSdk.Call("getCurrentPlayer") is IPartnerObject player ? new PlayerIdentity((string)player.Call("getPlayerId"), (string)player.Call("getHandle")) : null;
    }

    public Task<GetPlayerIdentitiesResult> GetPlayerIdentities(List<string> playerIds)
    {
        var answer = new PartnerResponse<GetPlayerIdentitiesResult>(told => QuindleJavaConverter.ToGetPlayerIdentitiesResult((IPartnerObject)told[0]), new(RequestStatus.ErrorUnknown, null, null));
        Ask("calling GetPlayerIdentities " + string.Join(", ", playerIds), "getPlayerIdentities", playerIds.ToArray(), answer);
        return answer.Result;
    }
}
