/*
 * Reads the platform's untyped objects by name and builds the game's records from them. Get and
 * GetItems do most of the reading: a field of an unexpected type becomes a default, and a missing
 * list becomes empty. The request converters usually run inside a PartnerResponse, which turns an
 * exception thrown here into its fallback. Callers have to check the data as well as the status,
 * since it can be missing even with Ok.
 */
using static Quindle.Stats;

namespace Quindle;

/// <summary>Converts the platform's answers to records. A missing answer to a request becomes an unknown error.</summary>
public static class QuindleJavaConverter
{
    /// <summary>Empty if there is no list.</summary>
    public static IEnumerable<object> GetItems(object list)
    {
        // The platform is called only while the sequence is enumerated, and the size is read once
        // at the start.
        if (list is not IPartnerObject items) yield break;
        int size = (int)items.Call("size");
        for (int i = 0; i < size; i++) yield return items.Call("get", i);
    }

    /// <summary>
    /// A value that is null or of another type gives the default. The type must match exactly: a
    /// boxed int 5 read as long gives 0, not 5.
    /// </summary>
    static T Get<T>(this IPartnerObject answer, string field) => answer.Read(field) is T value ? value : default;
    /// <summary>
    /// An empty handle becomes null, so callers have one case to check.
    /// </summary>
    static PlayerIdentity ToPlayerIdentity(IPartnerObject answer) => new(answer.Get<string>("playerId"), answer.Get<string>("handle") is { Length: > 0 } handle ? handle : null);

    public static LeaderboardEntry ToLeaderboardEntry(IPartnerObject answer) =>
        new(answer.Get<int>("position"), answer.Get<int>("rank"), answer.Get<long>("score"), ToPlayerIdentity(answer));

    public static LeaderboardEntriesResult ToLeaderboardEntriesResult(IPartnerObject answer)
    {
        if (answer == null) return new(LeaderboardStatus.ErrorUnknown);
        var status = (LeaderboardStatus)answer.Get<int>("status");
        QdLog.Log("ToLeaderboardEntriesResult status: " + status);
        if (status != LeaderboardStatus.Ok) return new(status);
        string start = answer.Get<string>("startCursor"), end = answer.Get<string>("endCursor");
        // Without both cursors, no further pages could be requested.
        if (start == null || end == null) return new(status);
        // ToList reads the entries now, while PartnerResponse can still catch a failure; a lazy
        // sequence would fail later, in the caller. Items that are null or not platform objects
        // are skipped.
        var entries = GetItems(answer.Read("entries")).OfType<IPartnerObject>().Select(ToLeaderboardEntry).ToList();
        return new(status, new LeaderboardEntryPage(start, end, answer.Get<bool>("hasMoreBeforeStart"), answer.Get<bool>("hasMoreAfterEnd"), entries));
    }

    public static LeaderboardEntryResult ToLeaderboardEntryResult(IPartnerObject answer)
    {
        if (answer == null) return new(LeaderboardStatus.ErrorUnknown);
        var status = (LeaderboardStatus)answer.Get<int>("status");
        return new(status, status == LeaderboardStatus.Ok ? ToLeaderboardEntry(answer) : null);
    }

    public static LeaderboardInfoResult ToLeaderboardInfoResult(IPartnerObject answer)
    {
        if (answer == null) return new(LeaderboardStatus.ErrorUnknown);
        var status = (LeaderboardStatus)answer.Get<int>("status");
        // Without a name, the status stays Ok but there is no info.
        return new(status, status == LeaderboardStatus.Ok && answer.Get<string>("name") is { } name ? new LeaderboardInfo(answer.Get<int>("count"), name) : null);
    }

    public static AggregatedStatResult ToAggregatedStatResult(IPartnerObject answer)
    {
        if (answer == null) return new(StatsStatus.ErrorUnknown);
        var status = (StatsStatus)answer.Get<int>("status");
        return new(status, status == StatsStatus.Ok ? new AggregatedStat(answer.Get<string>("statName"), answer.Get<long>("aggregatedStatValue")) : null);
    }

    /// <summary>The submitted value is also returned with an error.</summary>
    public static SubmitStatResult ToSubmitStatResult(IPartnerObject answer)
    {
        if (answer == null) return new(StatsStatus.ErrorUnknown);
        string name = answer.Get<string>("statName");
        // The same answer is converted a second time for the total, which is null unless the
        // status is Ok.
        return new((StatsStatus)answer.Get<int>("status"), new StatItem(name, answer.Get<long>("submittedStatValue")), ToAggregatedStatResult(answer).aggregatedStat);
    }

    /// <summary>If a player is listed twice, the last entry counts.</summary>
    public static GetPlayerIdentitiesResult ToGetPlayerIdentitiesResult(IPartnerObject answer)
    {
        if (answer == null) return new(RequestStatus.ErrorUnknown, null, null);
        Dictionary<string, PlayerIdentityResult> identities = null;
        if (answer.Read("playerIdentities") is { } list)
        {
            // A null dictionary means that the answer had no list, an empty one that the list had
            // no usable entries.
            identities = [];
            foreach (var item in GetItems(list).OfType<IPartnerObject>())
            {
                var status = (PlayerIdentityStatus)item.Get<int>("status");
                // A player whose status is not Ok stays listed, with that status and no identity.
                // A missing identifier is replaced, since a null key would throw.
                identities[item.Get<string>("playerId") ?? ""] = new(status, status == PlayerIdentityStatus.Ok ? ToPlayerIdentity(item) : null);
            }
        }
        return new((RequestStatus)answer.Get<int>("status"), answer.Get<string>("description"), identities);
    }

    /// <summary>
    /// Reads through methods instead of fields and has no fallback, so the answer must not be null.
    /// With a count of 2, the tests at 0 and 1 are read.
    /// </summary>
    public static CrashReportConfig ToCrashReportConfig(IPartnerObject answer) =>
        new((string)answer.Call("getProjectId"), (string)answer.Call("getGuid"), [.. Enumerable.Range(0, (int)answer.Call("getAbTestCount"))
            .Select(i => new CrashReportConfig.AbInfo((string)answer.Call("getAbTestNumber", i), (string)answer.Call("getAbCellNumber", i)))]);
}
