/*
 * Implements the SDK on Android by calling the platform's object by name through the bridge. That
 * object is created and initialized on first use, so the other methods reach it through the qdgSdk
 * property. Answers come back directly as return values, later through a PartnerResponse passed as
 * the last argument, or as events through Invoke. SetupCrashReport has to run before
 * LogHandledException and LeaveBreadcrumb, because it creates the reporter they use.
 */
using Clv;
using static Clv.QuindleCloudSave;

namespace Quindle;

/// <summary>Calls the platform's own object, and receives its events.</summary>
public sealed class QuindleSdkAndroidImpl(IPartnerBridge bridge) : SdkApi, IPartnerCallback
{
    public const string QD_TOLVAN_SDK_JAVA_OBJECT_NAME = "QdTolvanSdk";

    IPartnerObject qdgSdkImpl;
    /// <summary>
    /// Guards the creation of the two services, so that threads asking at the same time get the
    /// same instance.
    /// </summary>
    readonly Lock serviceLock = new();
    QuindleAndroidLeaderboard leaderboards;
    QuindleAndroidStats stats;
    CrashReporter reporter;
    /// <summary>
    /// Volatile, so that a report made on one thread sees the configuration that another has just
    /// fetched.
    /// </summary>
    volatile CrashReportConfig crashReportConfig;

    IPartnerObject qdgSdk
    {
        get
        {
            // The field is set only at the end of the getter. If creation, init or registration
            // throws, it stays null and the next access starts again with a new object.
            if (qdgSdkImpl != null) return qdgSdkImpl;
            var sdkObject = bridge.Create(QD_TOLVAN_SDK_JAVA_OBJECT_NAME);
            QdLog.Log("SdkBridge calling init");
            sdkObject.Call("init", bridge.Activity);
            sdkObject.Call("registerQuindleCallback", this);
            QdLog.Log("SdkBridge init called");
            return qdgSdkImpl = sdkObject;
        }
    }

    /// <summary>Receives an event, on a thread of the platform.</summary>
    void IPartnerCallback.Invoke(string method, params object[] arguments)
    {
        try
        {
            // The first argument is the event's text. If it is missing or not a string, the
            // failure is logged here, so that it does not reach the platform's thread.
            QuindleEventSenderImpl.AddQuindleEvent((string)arguments[0]);
        }
        catch (Exception failure)
        {
            QdLog.Log($"{method} could not be read: {failure.Message}");
        }
    }

    /// <summary>
    /// The note is logged first, so it appears even if the first use of the platform's object, or
    /// the call itself, fails.
    /// </summary>
    void Call(string note, string method, params object[] arguments)
    {
        QdLog.Log(note);
        qdgSdk.Call(method, arguments);
    }

    public void ShowQuindleMenu(int location) => Call("QuindleSdkAndroidImpl ShowQuindleMenu", "showQuindleMenu", bridge.Activity, location);
    public void HideQuindleMenu() => Call("QuindleSdkAndroidImpl HideQuindleMenu", "hideQuindleMenu", bridge.Activity);
    public void ShowQuindleAccessButton() => Call("QuindleSdkAndroidImpl ShowQuindleAccessButton", "showQuindleAccessButton", bridge.Activity);
    public void HideQuindleAccessButton() => Call("QuindleSdkAndroidImpl HideQuindleAccessButton", "hideQuindleAccessButton", bridge.Activity);
    /// <summary>
    /// The three parts are sent as separate strings, so the locale itself must not be null.
    /// </summary>
    public void SetLocale(QuindleSdk.Locale locale) => Call("QuindleSdkAndroidImpl SetLocale", "setLocale", locale.language, locale.country, locale.variant);
    public void OnPushToken(string token) => Call("Android OnPushToken:", "onPushToken", token);
    public void OnMessagingEvent(QuindleMessaging.MessagingEventType type, string json) => Call($"Android OnMessagingEvent: {type} intVal={(int)type}", "onMessagingEvent", (int)type, json);
    public void OnDeeplinkReceived(string url, bool processedByGame) => Call($"Android OnDeeplinkReceived:{url} processedByGame:{processedByGame}", "onDeeplinkReceived", url, processedByGame);
    public void SendCLEvent(string clTypeName, string eventDataJson) => Call("QuindleSdkAndroidImpl SendInGameEvent", "sendCLEvent", clTypeName, eventDataJson);

    // ---- crash reports

    public void SetupCrashReport()
    {
        QdLog.Log("SetupCrashReport");
        // Comes first, because the reporter's metadata needs the guid.
        UpdateCrashReportConfig();
        string native = (string)qdgSdk.Call("getQdgSdkVersion"), tolvan = (string)qdgSdk.Call("getTolvanSdkVersion");
        QdLog.Log("nativeSdkVersion " + native);
        QdLog.Log("tolvanSdkVersion " + tolvan);
        // The versions are captured once, but the guid is read from the field at each report, so a
        // later UpdateCrashReportConfig takes effect without a new reporter. Running the setup
        // again starts an empty breadcrumb trail.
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

    Task<T> RequestSlot<T>(string note, string method, object[] arguments, Func<CloudSaveStatus, SlotInfo, ConflictResolution, T> build)
    {
        // The platform answers with three values: the status, the local data and the remote data.
        // The build function shapes them into the result of the particular request. It also runs
        // once right away, with ErrorUnknown and nulls, to make the fallback.
        var response = new PartnerResponse<T>(values =>
        {
            var status = (CloudSaveStatus)(int)values[0];
            string data = values[1]?.ToString(), remoteData = values[2]?.ToString();
            QdLog.Log($"{method} status: {status} data: ({data?.Length ?? 0}) remoteData: ({remoteData?.Length ?? 0})");
            // Missing data gives a SlotInfo whose data is null, not a null SlotInfo; only the
            // fallback has no SlotInfo. Text that is not Base64 throws and so leads to the
            // fallback.
            SlotInfo local = new(Decode(data)), remote = new(Decode(remoteData));
            // Status 1, SlotConflict, hands both versions to the caller, who can choose with
            // ResolveConflict. With another status, such as 0, the conflict is null.
            return build(status, local, status == CloudSaveStatus.SlotConflict ? new ConflictResolution(local, remote) : null);
        }, build(CloudSaveStatus.ErrorUnknown, null, null));
        Call(note, method, [.. arguments, response]);
        return response.Result;
    }

    static byte[] Decode(string text) => text == null ? null : Convert.FromBase64String(text);

    public Task<GetSlotIdsResult> GetSlotIds()
    {
        var response = new PartnerResponse<GetSlotIdsResult>(values =>
        {
            // ToList reads the identifiers here, so that a failure still leads to the fallback. A
            // missing list gives an empty one.
            var ids = QuindleJavaConverter.GetItems(values[1]).Select(id => id.ToString()).ToList();
            QdLog.Log($"getSlotIds status: {values[0]} slotIds: {string.Join(", ", ids)}");
            return new GetSlotIdsResult((CloudSaveStatus)(int)values[0], ids);
        }, new GetSlotIdsResult(CloudSaveStatus.ErrorUnknown, []));
        Call("GetSlotIds:", "getSlotIds", response);
        return response.Result;
    }

    /// <summary>
    /// Content without data is sent as null. The slot data in the answer is dropped; a save reports
    /// only its status and a conflict.
    /// </summary>
    public Task<SaveSlotResult> SaveSlot(string slotId, SlotInfo content) =>
        RequestSlot("SaveSlot id: " + slotId, "saveSlot", [slotId, content.data == null ? null : Convert.ToBase64String(content.data)], static (status, _, conflict) => new SaveSlotResult(status, conflict));
    public Task<ReadSlotResult> ReadSlot(string slotId) =>
        RequestSlot("ReadSlot id: " + slotId, "readSlot", [slotId], static (status, slot, conflict) => new ReadSlotResult(status, slot, conflict));
    public Task<DeleteSlotResult> DeleteSlot(string slotId) =>
        RequestSlot("DeleteSlot id: " + slotId, "deleteSlot", [slotId], static (status, _, conflict) => new DeleteSlotResult(status, conflict));
    public Task<ResolveConflictResult> ResolveConflict(string slotId, CloudSaveResolution resolution) =>
        RequestSlot($"ResolveConflict id: {slotId}, resolution: {resolution}", "resolveConflict", [slotId, (int)resolution], static (status, _, _) => new ResolveConflictResult(status));

    // ---- players

    public PlayerIdentity GetCurrentPlayer()
    {
        QdLog.Log("GetCurrentPlayer");
        // Answered within the call, without a task. The result is null if the platform returns no
        // player object.
        return qdgSdk.Call("getCurrentPlayer") is IPartnerObject player ? new PlayerIdentity((string)player.Call("getPlayerId"), (string)player.Call("getHandle")) : null;
    }

    public Task<GetPlayerIdentitiesResult> GetPlayerIdentities(List<string> playerIds)
    {
        var response = new PartnerResponse<GetPlayerIdentitiesResult>(values => QuindleJavaConverter.ToGetPlayerIdentitiesResult((IPartnerObject)values[0]), new(RequestStatus.ErrorUnknown, null, null));
        // The array stays a single argument because the response follows it. Passed alone, a
        // string[] would be taken as the whole params array, and each identifier would become an
        // argument.
        Call("calling GetPlayerIdentities " + string.Join(", ", playerIds), "getPlayerIdentities", playerIds.ToArray(), response);
        return response.Result;
    }
}
