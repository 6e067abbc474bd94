/*
 * Sends leaderboard and stat requests to the platform's object by method name. Both classes work
 * alike: Request appends a PartnerResponse as the last argument, the platform calls that object
 * later, and a function of QuindleJavaConverter turns the answer into a record. An answer that
 * cannot be read becomes a result with ErrorUnknown, but an exception thrown by the call itself
 * still reaches the caller. SubmitStat differs: it passes no response, so its caller learns
 * nothing about the outcome.
 */
namespace Quindle;

public sealed class QuindleAndroidLeaderboard(IPartnerObject qdgSdk) : SdkApi.Leaderboards
{
    Task<T> Request<T>(string note, Func<IPartnerObject, T> read, T fallback, string method, params object[] arguments)
    {
        QdLog.Log($"{char.ToUpperInvariant(method[0])}{method[1..]} leaderboardName {note}");
        // A null answer passes the cast and is left to the converter. A value of another type
        // throws, and the task then completes with the fallback.
        var response = new PartnerResponse<T>(values => read((IPartnerObject)values[0]), fallback);
        qdgSdk.Call(method, [.. arguments, response]);
        return response.Result;
    }

    Task<LeaderboardEntriesResult> RequestEntries(string note, string method, params object[] arguments) =>
        Request(note, QuindleJavaConverter.ToLeaderboardEntriesResult, new(LeaderboardStatus.ErrorUnknown), method, arguments);

    public Task<LeaderboardEntriesResult> GetTopEntries(string leaderboardName, int count) =>
        RequestEntries($"{leaderboardName} maxEntries {count}", "getTopEntries", leaderboardName, count);
    /// <summary>
    /// The platform takes the cursor before the count, unlike this signature. The arguments are
    /// untyped, so the compiler would not notice a swap.
    /// </summary>
    public Task<LeaderboardEntriesResult> GetMoreEntries(string leaderboardName, int maxEntries, string cursor, FetchDirection direction) =>
        RequestEntries($"{leaderboardName} maxEntries {maxEntries} cursor {cursor}", "getMoreEntries", leaderboardName, cursor, maxEntries, (int)direction);
    public Task<LeaderboardEntriesResult> GetEntriesAroundCurrentPlayer(string leaderboardName, int maxEntries) =>
        RequestEntries($"{leaderboardName} maxEntries {maxEntries}", "getEntriesAroundCurrentPlayer", leaderboardName, maxEntries);
    public Task<LeaderboardEntryResult> GetCurrentPlayerEntry(string leaderboardName) =>
        Request(leaderboardName, QuindleJavaConverter.ToLeaderboardEntryResult, new(LeaderboardStatus.ErrorUnknown), "getCurrentPlayerEntry", leaderboardName);
    public Task<LeaderboardInfoResult> GetLeaderboardInfo(string leaderboardName) =>
        Request(leaderboardName, QuindleJavaConverter.ToLeaderboardInfoResult, new(LeaderboardStatus.ErrorUnknown), "getLeaderboardInfo", leaderboardName);
}

public sealed class QuindleAndroidStats(IPartnerObject qdgSdk) : SdkApi.Stats
{
    Task<T> Request<T>(string note, Func<IPartnerObject, T> read, T fallback, string method, params object[] arguments)
    {
        QdLog.Log("QuindleAndroidStats " + note);
        var response = new PartnerResponse<T>(values => read((IPartnerObject)values[0]), fallback);
        qdgSdk.Call(method, [.. arguments, response]);
        return response.Result;
    }

    public Task<Stats.SubmitStatResult> SubmitStatNow(Stats.StatItem statItem) =>
        Request("SubmitStatNow: " + statItem.value, QuindleJavaConverter.ToSubmitStatResult, new(Stats.StatsStatus.ErrorUnknown), "submitStatNow", statItem.name, statItem.value);

    public void SubmitStat(Stats.StatItem statItem)
    {
        QdLog.Log("QuindleAndroidStats SubmitStat: ");
        qdgSdk.Call("submitStat", statItem.name, statItem.value);
    }

    /// <summary>
    /// The answer's value is read as a long, together with the name of the stat.
    /// </summary>
    public Task<Stats.AggregatedStatResult> GetAggregatedStat(string statName) =>
        Request("GetAggregatedStat  statName: " + statName, QuindleJavaConverter.ToAggregatedStatResult, new(Stats.StatsStatus.ErrorUnknown), "getAggregatedStat", statName);
}
