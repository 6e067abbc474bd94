using Quindle;

namespace Clv;

/// <summary>Submits statistics to the partner's platform, and shows its leaderboards.</summary>
public class LeaderboardsPanel : VexelBehavior
{
    const float RowHeight = 75, FirstRow = 700;

    public SdfText textResult;
    InputField submitStatName, submitStatValue, leaderboardName, leaderboardValue, cursorValue;
    Node content, resultRowTemplate;
    readonly List<Node> resultRows = [];

    protected override void Start()
    {
        content = node.FindDescendant("LeaderboardsPanelContent");
        resultRowTemplate = node.FindDescendant("ResultRowTemplate");
        submitStatName = Field("submitStatNameInputField", "SAMPLE_STAT");
        submitStatValue = Field("submitStatValueInputField", "10");
        leaderboardName = Field("GetEntriesName", "SAMPLE_LEADERBOARD");
        leaderboardValue = Field("GetEntriesCount", "10");
        cursorValue = Field("GetEntriesCursor", "");

        Bind("submitStat", onSubmitStat);
        Bind("submitStatNow", () => Ask(Stats.SubmitStatNow, ShowSubmitted));
        Bind("getAggregatedStat", () => Ask(() => Stats.GetAggregatedStat(submitStatName.text), ShowAggregated));
        Bind("topEntries", () => AskPage(count => Leaderboards.GetTopEntries(leaderboardName.text, count)));
        Bind("aroundPlayer", () => AskPage(count => Leaderboards.GetEntriesAroundCurrentPlayer(leaderboardName.text, count)));
        Bind("moreBefore", () => getMoreEntries(FetchDirection.Before));
        Bind("moreAfter", () => getMoreEntries(FetchDirection.After));
        Bind("currentPlayer", () => Ask(() => Leaderboards.GetCurrentPlayerEntry(leaderboardName.text), ShowOwnEntry));
        Bind("boardInfo", () => Ask(() => Leaderboards.GetLeaderboardInfo(leaderboardName.text), ShowInfo));
        Bind("exit", () => node.Active = false);
    }

    void Bind(string button, Action handler) => node.FindDescendant(button).Get<Button>().Clicked += handler;

    InputField Field(string field, string first)
    {
        var found = node.FindDescendant(field).Get<InputField>();
        found.text = first;
        return found;
    }

    // ---- requests: several can be pending, and the last answer is shown

    void Ask<T>(Func<Task<T>> request, Action<T> show) => StartCoroutine(Await(request(), show));

    static IEnumerator<Wait> Await<T>(Task<T> answer, Action<T> show)
    {
        yield return Wait.Until(() => answer.IsCompleted);
        show(answer.Result);
    }

    /// <summary>Null if the value is not a number. Nothing is submitted then.</summary>
    Stats.StatItem Item => long.TryParse(submitStatValue.text, out long value) ? new Stats.StatItem(submitStatName.text, value) : null;

    void onSubmitStat()
    {
        if (Item is not { } item) return;
        Stats.SubmitStat(item);
        showResultMessage("Stat fired and forgotten!");
    }

    void Ask(Func<Stats.StatItem, Task<Stats.SubmitStatResult>> request, Action<Stats.SubmitStatResult> show)
    {
        if (Item is { } item) Ask(() => request(item), show);
    }

    void getMoreEntries(FetchDirection direction) => AskPage(count => Leaderboards.GetMoreEntries(leaderboardName.text, count, cursorValue.text, direction));

    void AskPage(Func<int, Task<LeaderboardEntriesResult>> request)
    {
        int count = convertValue();
        if (count >= 0) Ask(() => request(count), ShowEntries);
    }

    int convertValue()
    {
        if (leaderboardValue.text == "") return 0;
        if (int.TryParse(leaderboardValue.text, out int count)) return count;
        QdLog.Log("Invalid leaderboard count value " + leaderboardValue.text);
        return -1;
    }

    // ---- results

    void clearResultsTable()
    {
        foreach (var row in resultRows) row.Destroy();
        resultRows.Clear();
        textResult.enabled = false;
    }

    void showResultMessage(string message)
    {
        clearResultsTable();
        textResult.enabled = true;
        textResult.text = message;
    }

    static string Pair(string label, string name, long value) => $"{label}({name}, {value})";

    void ShowSubmitted(Stats.SubmitStatResult told) => showResultMessage($"SubmitStatNow status: {told.status}({(int)told.status})"
        + (told.submittedStat is { } own ? Pair("\nsubmittedStat = ", own.name, own.value) : "")
        + (told.aggregatedStat is { } sum ? Pair("\naggregatedStat = ", sum.name, sum.value) : ""));

    void ShowAggregated(Stats.AggregatedStatResult told) =>
        showResultMessage("GetAggregatedStat status: " + told.status + (told.aggregatedStat is { } sum ? Pair("\n", sum.name, sum.value) : ""));

    void ShowInfo(LeaderboardInfoResult told) => showResultMessage(told.status != LeaderboardStatus.Ok ? "Error result, status: " + told.status
        : $"Status: {told.status}, Count: {told.leaderboardInfo?.count}, Name: {told.leaderboardInfo?.name}");

    void ShowOwnEntry(LeaderboardEntryResult told)
    {
        clearResultsTable();
        if (told.status != LeaderboardStatus.Ok) showResultMessage("Error result, status: " + told.status);
        else if (told.entry != null) AddRow(told.entry, null);
    }

    void ShowEntries(LeaderboardEntriesResult told)
    {
        clearResultsTable();
        if (told.status != LeaderboardStatus.Ok)
        {
            showResultMessage("Error result, status: " + told.status);
            return;
        }
        var entries = told.page?.leaderboardEntries ?? [];
        for (int i = 0; i < entries.Count; i++) AddRow(entries[i], i == 0 ? told.page.startCursor : i == entries.Count - 1 ? told.page.endCursor : null);
    }

    void AddRow(LeaderboardEntry entry, string cursor)
    {
        var row = Templates.Copy(resultRowTemplate);
        row.SetParent(content, false);
        row.Active = true;
        row.LocalPosition = new Vector3(0, -(RowHeight * resultRows.Count + FirstRow), 0);
        resultRows.Add(row);
        Write("Name", entry.playerIdentity.handle ?? entry.playerIdentity.playerId);
        Write("Rank", $"{entry.rank}");
        Write("Pos", $"{entry.position}");
        Write("Score", $"{entry.score}");
        var button = row.Find("CursorButton");
        button.Active = cursor != null;
        if (cursor == null) return;
        Write("CursorButton/Text", cursor);
        button.Get<Button>().Clicked += () => cursorValue.text = cursor;

        void Write(string cell, string words) => row.Find(cell).Get<SdfText>().text = words;
    }
}
