namespace Quindle;

public sealed class QuindleAndroidLeaderboard(IPartnerObject qdgSdk) : SdkApi.Leaderboards
{
    Task<T> Ask<T>(string note, Func<IPartnerObject, T> read, T unreadable, string operation, params object[] arguments)
    {
        QdLog.Log($"{char.ToUpperInvariant(operation[0])}{operation[1..]} leaderboardName {note}");
        var answer = new PartnerResponse<T>(told => read((IPartnerObject)told[0]), unreadable);
        qdgSdk.Call(operation, [.. arguments, answer]);
        return answer.Result;
    }

    Task<LeaderboardEntriesResult> AskEntries(string note, string operation, params object[] arguments) =>
        Ask(note, QuindleJavaConverter.ToLeaderboardEntriesResult, new(LeaderboardStatus.ErrorUnknown), operation, arguments);

    public Task<LeaderboardEntriesResult> GetTopEntries(string leaderboardName, int count) =>
        AskEntries($"{leaderboardName} maxEntries {count}", "getTopEntries", leaderboardName, count);
    public Task<LeaderboardEntriesResult> GetMoreEntries(string leaderboardName, int maxEntries, string cursor, FetchDirection direction) =>
        AskEntries($"{leaderboardName} maxEntries {maxEntries} cursor {cursor}", "getMoreEntries", leaderboardName, cursor, maxEntries, (int)direction);
    public Task<LeaderboardEntriesResult> GetEntriesAroundCurrentPlayer(string leaderboardName, int maxEntries) =>
        AskEntries($"{leaderboardName} maxEntries {maxEntries}", "getEntriesAroundCurrentPlayer", leaderboardName, maxEntries);
    public Task<LeaderboardEntryResult> GetCurrentPlayerEntry(string leaderboardName) =>
        Ask(leaderboardName, QuindleJavaConverter.ToLeaderboardEntryResult, new(LeaderboardStatus.ErrorUnknown), "getCurrentPlayerEntry", leaderboardName);
    public Task<LeaderboardInfoResult> GetLeaderboardInfo(string leaderboardName) =>
        Ask(leaderboardName, QuindleJavaConverter.ToLeaderboardInfoResult, new(LeaderboardStatus.ErrorUnknown), "getLeaderboardInfo", leaderboardName);
}

public sealed class QuindleAndroidStats(IPartnerObject qdgSdk) : SdkApi.Stats
{
    Task<T> Ask<T>(string note, Func<IPartnerObject, T> read, T unreadable, string operation, params object[] arguments)
    {
        QdLog.Log("QuindleAndroidStats " + note);
        var answer = new PartnerResponse<T>(told => read((IPartnerObject)told[0]), unreadable);
        qdgSdk.Call(operation, [.. arguments, answer]);
        return answer.Result;
    }

    public Task<Stats.SubmitStatResult> SubmitStatNow(Stats.StatItem statItem) =>
        Ask("SubmitStatNow: " + statItem.value, QuindleJavaConverter.ToSubmitStatResult, new(Stats.StatsStatus.ErrorUnknown), "submitStatNow", statItem.name, statItem.value);

    public void SubmitStat(Stats.StatItem statItem)
    {
        QdLog.Log("QuindleAndroidStats SubmitStat: ");
        qdgSdk.Call("submitStat", statItem.name, statItem.value);
    }

    public Task<Stats.AggregatedStatResult> GetAggregatedStat(string statName) =>
        Ask("GetAggregatedStat  statName: " + statName, QuindleJavaConverter.ToAggregatedStatResult, new(Stats.StatsStatus.ErrorUnknown), "getAggregatedStat", statName);
}
