/*
 * Sends statistic and leaderboard requests with the values typed into the panel's fields. Start
 * finds the controls by name and binds the buttons; requests with an answer go through
 * SendRequest, which waits for the task in a coroutine and hands the result to a Show method.
 * Those methods replace the previous output with either a message or rows copied from a template.
 * The cursor buttons in the outer rows of a page fill the cursor field, which getMoreEntries reads
 * to fetch the neighbouring page.
 */
using Quindle;

namespace Clv;

/// <summary>Submits statistics to the partner's platform, and shows its leaderboards.</summary>
public class LeaderboardsPanel : VexelBehavior
{
    const float RowHeight = 75, FirstRow = 700;

    public SdfText textResult;
    InputField submitStatName, submitStatValue, leaderboardName, leaderboardValue, cursorValue;
    Node content, resultRowTemplate;
    /// <summary>
    /// The rows on display. Their count determines where the next one goes, so rows must be
    /// destroyed and removed from the list together.
    /// </summary>
    readonly List<Node> resultRows = [];

    protected override void Start()
    {
        content = node.FindDescendant("LeaderboardsPanelContent");
        resultRowTemplate = node.FindDescendant("ResultRowTemplate");
        submitStatName = FindField("submitStatNameInputField", "SAMPLE_STAT");
        submitStatValue = FindField("submitStatValueInputField", "10");
        leaderboardName = FindField("GetEntriesName", "SAMPLE_LEADERBOARD");
        leaderboardValue = FindField("GetEntriesCount", "10");
        cursorValue = FindField("GetEntriesCursor", "");

        Bind("submitStat", onSubmitStat);
        // Uses the overload that builds the statistic from the input fields first.
        Bind("submitStatNow", () => SendRequest(Stats.SubmitStatNow, ShowSubmitted));
        Bind("getAggregatedStat", () => SendRequest(() => Stats.GetAggregatedStat(submitStatName.text), ShowAggregated));
        Bind("topEntries", () => RequestPage(count => Leaderboards.GetTopEntries(leaderboardName.text, count)));
        Bind("aroundPlayer", () => RequestPage(count => Leaderboards.GetEntriesAroundCurrentPlayer(leaderboardName.text, count)));
        Bind("moreBefore", () => getMoreEntries(FetchDirection.Before));
        Bind("moreAfter", () => getMoreEntries(FetchDirection.After));
        Bind("currentPlayer", () => SendRequest(() => Leaderboards.GetCurrentPlayerEntry(leaderboardName.text), ShowOwnEntry));
        Bind("boardInfo", () => SendRequest(() => Leaderboards.GetLeaderboardInfo(leaderboardName.text), ShowInfo));
        Bind("exit", () => node.IsActive = false);
    }

    void Bind(string button, Action handler) => node.FindDescendant(button).Get<Button>().Clicked += handler;

    InputField FindField(string field, string initialText)
    {
        var found = node.FindDescendant(field).Get<InputField>();
        found.text = initialText;
        return found;
    }

    // ---- requests: several can be pending, and the last answer is shown

    void SendRequest<T>(Func<Task<T>> request, Action<T> show) => StartCoroutine(Await(request(), show));

    /// <summary>
    /// Waits frame by frame instead of blocking, and reads Result only once the task has completed.
    /// If the task failed, Result throws here and show is not called, so the previous output stays.
    /// </summary>
    static IEnumerator<Wait> Await<T>(Task<T> answer, Action<T> show)
    {
        yield return Wait.Until(() => answer.IsCompleted);
        show(answer.Result);
    }

    /// <summary>Null if the value is not a number. Nothing is submitted then.</summary>
    Stats.StatItem EnteredStat => long.TryParse(submitStatValue.text, out long value) ? new Stats.StatItem(submitStatName.text, value) : null;

    void onSubmitStat()
    {
        if (EnteredStat is not { } item) return;
        Stats.SubmitStat(item);
        // Shown right away, since this kind of submission gives no result to wait for.
        showResultMessage("Stat fired and forgotten!");
    }

    /// <summary>
    /// The fields are read once, at the click, so later typing does not change a pending request.
    /// If the value is not a number, the previous output stays as well.
    /// </summary>
    void SendRequest(Func<Stats.StatItem, Task<Stats.SubmitStatResult>> request, Action<Stats.SubmitStatResult> show)
    {
        if (EnteredStat is { } item) SendRequest(() => request(item), show);
    }

    void getMoreEntries(FetchDirection direction) => RequestPage(count => Leaderboards.GetMoreEntries(leaderboardName.text, count, cursorValue.text, direction));

    void RequestPage(Func<int, Task<LeaderboardEntriesResult>> request)
    {
        int count = convertValue();
        // Negative counts send nothing, whether typed in or returned as the sign of an invalid
        // number. Zero is sent.
        if (count >= 0) SendRequest(() => request(count), ShowEntries);
    }

    /// <summary>
    /// An empty field counts as 0, which still leads to a request. Text that does not parse is
    /// logged and gives -1, on which RequestPage stops.
    /// </summary>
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
        // Has to come first, because it also switches off the text that the next line turns on.
        clearResultsTable();
        textResult.enabled = true;
        textResult.text = message;
    }

    static string FormatPair(string label, string name, long value) => $"{label}({name}, {value})";

    void ShowSubmitted(Stats.SubmitStatResult result) => showResultMessage($"SubmitStatNow status: {result.status}({(int)result.status})"
        + (result.submittedStat is { } submitted ? FormatPair("\nsubmittedStat = ", submitted.name, submitted.value) : "")
        + (result.aggregatedStat is { } aggregated ? FormatPair("\naggregatedStat = ", aggregated.name, aggregated.value) : ""));

    void ShowAggregated(Stats.AggregatedStatResult result) =>
        showResultMessage("GetAggregatedStat status: " + result.status + (result.aggregatedStat is { } aggregated ? FormatPair("\n", aggregated.name, aggregated.value) : ""));

    void ShowInfo(LeaderboardInfoResult result) => showResultMessage(result.status != LeaderboardStatus.Ok ? "Error result, status: " + result.status
        : $"Status: {result.status}, Count: {result.leaderboardInfo?.count}, Name: {result.leaderboardInfo?.name}");

    void ShowOwnEntry(LeaderboardEntryResult result)
    {
        // Cleared before looking at the status, so that a successful answer without an entry
        // leaves an empty table, not the previous result.
        clearResultsTable();
        if (result.status != LeaderboardStatus.Ok) showResultMessage("Error result, status: " + result.status);
        else if (result.entry != null) AddRow(result.entry, null);
    }

    void ShowEntries(LeaderboardEntriesResult result)
    {
        clearResultsTable();
        if (result.status != LeaderboardStatus.Ok)
        {
            showResultMessage("Error result, status: " + result.status);
            return;
        }
        // A missing page becomes an empty list, so the loop below never reads cursors from a null
        // page.
        var entries = result.page?.leaderboardEntries ?? [];
        // Only the outer rows get a cursor: of three entries, the first has the start cursor, the
        // second none and the third the end cursor. A single entry gets the start cursor, as that
        // case is tested first.
        for (int i = 0; i < entries.Count; i++) AddRow(entries[i], i == 0 ? result.page.startCursor : i == entries.Count - 1 ? result.page.endCursor : null);
    }

    void AddRow(LeaderboardEntry entry, string cursor)
    {
        var row = Templates.Copy(resultRowTemplate);
        row.SetParent(content, false);
        row.IsActive = true;
        // Uses the count before this row is added: the first row lies at -700, the second at -775.
        // Adding the row earlier would shift them all down by one.
        row.LocalPosition = new Vector3(0, -(RowHeight * resultRows.Count + FirstRow), 0);
        resultRows.Add(row);
        Write("Name", entry.playerIdentity.handle ?? entry.playerIdentity.playerId);
        Write("Rank", $"{entry.rank}");
        Write("Pos", $"{entry.position}");
        Write("Score", $"{entry.score}");
        var button = row.Find("CursorButton");
        button.IsActive = cursor != null;
        if (cursor == null) return;
        Write("CursorButton/Text", cursor);
        // Only fills in the field. The request follows when "moreBefore" or "moreAfter" is
        // clicked.
        button.Get<Button>().Clicked += () => cursorValue.text = cursor;

        void Write(string cell, string words) => row.Find(cell).Get<SdfText>().text = words;
    }
}
