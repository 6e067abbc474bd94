/*
 * Connects buttons, found by node name, to calls of the platform's SDK. Start binds each button to
 * a handler. Simple calls run at once, while those that return a task run as coroutines: they
 * start the task, yield WaitFor until it is completed, and only then read its Result, so the game
 * is not blocked. Answers go through ShowDebugText, which replaces the previous text, and some
 * also go to the log. The calls for saving, reading, deleting and resolving conflicts share one
 * slot.
 */
using System.Text;
using Quindle;
using static Clv.QuindleCloudSave;

namespace Clv;

/// <summary>Has buttons for functions of the partner's platform, and shows the answers.</summary>
public class SdkTester : VexelBehavior
{
    /// <summary>
    /// The loop test writes to this slot too, so after it the readSlot button decodes the eight
    /// bytes of a number as text instead of showing the greeting.
    /// </summary>
    const string TEST_SLOT_ID = "highscores";
    const int TEST_RANDOM_PAYLOAD_LEN = 50000, TEST_SHOW_PAYLOAD_LEN = 200, PassCount = 20;
    const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ123456789";
    static readonly List<string> testPlayers = ["PLAYER00000000000000000012", "PLAYER00000000000000000007", "PLAYER00000000000000000003", "nobody"];

    public Node leaderboardsPanel;
    SdfText debugText, eventText;

    protected override void Start()
    {
        QdLog.Log("SdkTester " + name);
        debugText = FindDeep("debugText").Get<SdfText>();
        eventText = FindDeep("event").Get<SdfText>();
        Bind("showQuindleUi", CallShowQuindleUi);
        Bind("hideQuindleUi", CallHideQuindleUi);
        Bind("setLocale", CallSetLocale);
        Bind("getCurrentPlayer", CallGetCurrentPlayer);
        // The method is an iterator, so calling it alone would run none of its code.
        // StartCoroutine is what drives it.
        Bind("saveSlot", () => StartCoroutine(CallSaveSlot()));
        Bind("readSlot", () => StartCoroutine(CallReadSlot()));
        Bind("deleteSlot", () => StartCoroutine(CallDeleteSlot()));
        Bind("resolveConflict", () => StartCoroutine(CallResolveConflict()));
        Bind("getSlotIds", () => StartCoroutine(CallGetSlotIds()));
        Bind("saveReadLoop", () => StartCoroutine(SaveReadLoopTest()));
        Bind("getPlayerIdentities", () => StartCoroutine(CallGetPlayerIdentities()));
        Bind("leaderboards", ShowLeaderboard);
    }

    Node FindDeep(string nodeName) => node.FindDescendant(nodeName);
    void Bind(string button, Action handler) => FindDeep(button).Get<Button>().Clicked += handler;

    public void ShowLeaderboard() => leaderboardsPanel.IsActive = true;

    /// <summary>
    /// Cuts the text to 200 characters but gives its full length, so a long payload can still be
    /// checked. The ending is added to short texts as well: "null" becomes "null ...(4)".
    /// </summary>
    public void ShowDebugText(string text) => debugText.text = $"{text[..Math.Min(text.Length, TEST_SHOW_PAYLOAD_LEN)]} ...({text.Length})";

    /// <summary>The answer comes from another thread. The game continues in the meantime.</summary>
    static Wait WaitFor(Task answer) => Wait.Until(() => answer.IsCompleted);

    void CallShowQuindleUi()
    {
        eventText.text = "calling QuindleSdk.ShowQuindleAccessButton";
        QuindleSdk.ShowQuindleAccessButton();
    }

    void CallHideQuindleUi()
    {
        ShowDebugText("calling QuindleSdk.HideQuindleAccessButton");
        QuindleSdk.HideQuindleAccessButton();
    }

    void CallSetLocale()
    {
        ShowDebugText("calling QuindleSdk.SetLocale");
        QuindleSdk.SetLocale(new QuindleSdk.Locale { language = "en", country = "US" });
    }

    void CallGetCurrentPlayer()
    {
        QdLog.Log("calling GetCurrentPlayer");
        // The pattern matches only if there is a player, so null leads to the text "null" and not
        // to an exception.
        string message = "Current player: " + (QuindlePlayerIdentity.GetCurrentPlayer() is { } player ? $"playerId={player.playerId}, handle={player.handle}" : "null");
        ShowDebugText(message);
        QdLog.Log(message);
    }

    IEnumerator<Wait> CallSaveSlot()
    {
        ShowDebugText("calling QuindleSdk.SaveSlot");
        var payload = new StringBuilder($"Hello world! Now {DateTime.Now} - ");
        // The letters are ASCII and take one byte each in UTF-8, so they alone add 50,000 bytes to
        // the slot. Random content makes each save differ from the one before.
        for (int i = 0; i < TEST_RANDOM_PAYLOAD_LEN; i++) payload.Append(Letters[SharedRandom.Range(0, Letters.Length)]);
        var answer = SaveSlot(TEST_SLOT_ID, new SlotInfo(Encoding.UTF8.GetBytes(payload.ToString())));
        // A task also counts as completed when it has failed or was cancelled. Reading Result then
        // throws, which ends the coroutine before a status is shown.
        yield return WaitFor(answer);
        ShowDebugText("SaveSlot status: " + answer.Result.status);
        // The status of the conflict answer replaces the one shown just before. Yielding the inner
        // coroutine keeps this one alive until the conflict call has been answered.
        if (answer.Result.status == CloudSaveStatus.SlotConflict) yield return StartCoroutine(CallResolveConflict());
    }

    IEnumerator<Wait> CallReadSlot()
    {
        ShowDebugText("calling QuindleSdk.ReadSlot");
        var answer = ReadSlot(TEST_SLOT_ID);
        yield return WaitFor(answer);
        ShowDebugText($"ReadSlot status: {answer.Result.status} data: {(answer.Result.slotInfo?.data is { } data ? Encoding.UTF8.GetString(data) : "null")}");
    }

    IEnumerator<Wait> CallDeleteSlot()
    {
        ShowDebugText("calling QuindleSdk.DeleteSlot");
        var answer = DeleteSlot(TEST_SLOT_ID);
        yield return WaitFor(answer);
        ShowDebugText("DeleteSlot status: " + answer.Result.status);
    }

    IEnumerator<Wait> CallResolveConflict()
    {
        ShowDebugText("calling QuindleSdk.ResolveConflict");
        // Settles the conflict in favour of the local data, whether it is called by its button or
        // after a save.
        var answer = ResolveConflict(TEST_SLOT_ID, CloudSaveResolution.KeepLocal);
        yield return WaitFor(answer);
        ShowDebugText("ResolveConflict status: " + answer.Result.status);
    }

    IEnumerator<Wait> CallGetSlotIds()
    {
        ShowDebugText("calling QuindleSdk.GetSlotIds");
        var answer = GetSlotIds();
        yield return WaitFor(answer);
        bool isOk = answer.Result.status == CloudSaveStatus.Ok;
        // The ids are listed only if the status is Ok. A missing list is shown like an empty one,
        // as "[]".
        ShowDebugText($"GetSlotIds status: {answer.Result.status}{(isOk ? $"[{string.Concat((answer.Result.slotIds ?? []).Select(id => id + ", "))}]" : "")}");
    }

    /// <summary>Saves a number and reads it back, with ever larger numbers.</summary>
    IEnumerator<Wait> SaveReadLoopTest()
    {
        ShowDebugText("start SaveReadLoopTest");
        // Both start equal, or the condition of the loop would prevent the first pass.
        long score = 10, readScore = score;
        // Stops at the first pass whose number comes back different, so that both values are still
        // there for the message at the end.
        for (int i = 0; i < PassCount && readScore == score; i++)
        {
            ShowDebugText("SaveReadLoopTest Loop " + i);
            // Gives 20, 41, 84, 171 and so on. After 20 passes the score is 11 * 2^20 - 21 =
            // 11,534,315, which still fits into an int. A much higher PassCount would exceed that
            // range.
            readScore = score = score * 2 + i;
            var saveTask = SaveSlot(TEST_SLOT_ID, new SlotInfo(BitConverter.GetBytes(score)));
            yield return WaitFor(saveTask);
            QdLog.Log("SaveSlot status: " + saveTask.Result.status);
            var readTask = ReadSlot(TEST_SLOT_ID);
            yield return WaitFor(readTask);
            QdLog.Log("ReadSlot status: " + readTask.Result.status);
            // Eight bytes were saved, but the first four are enough on a little-endian machine
            // while the score fits into an int. Missing or shorter data gives -1, which no score
            // can equal, so the test fails.
            readScore = readTask.Result.slotInfo?.data is { Length: >= sizeof(int) } bytes ? BitConverter.ToInt32(bytes) : -1;
        }
        ShowDebugText("SaveReadLoopTest result :" + (readScore == score ? "passed" : $"fail\n Saved : {score}\n Read  : {readScore}"));
    }

    IEnumerator<Wait> CallGetPlayerIdentities()
    {
        QdLog.Log("calling GetPlayerIdentities " + string.Join(", ", testPlayers));
        var answer = QuindlePlayerIdentity.GetPlayerIdentities(testPlayers);
        yield return WaitFor(answer);
        var (status, description, identities) = answer.Result;
        // An id without an entry in the answer is not an error of the whole request:
        // GetValueOrDefault gives null for it, and Describe turns that into "no answer".
        if (status != RequestStatus.Ok) ShowDebugText($"GetPlayerIdentities() returned status={status}{(description == null ? "" : ", description=" + description)}");
        else if (identities == null) ShowDebugText("Unexpected! result.identities is null when status is Ok");
        else ShowDebugText($"GetPlayerIdentities() returned [ {string.Concat(testPlayers.Select(id => $"{id}: {Describe(identities.GetValueOrDefault(id))}\n"))} ]");

        // The order of the cases matters: the last one reads playerIdentity, which is only
        // possible after null results, other statuses and a null identity have been sorted out.
        static string Describe(PlayerIdentityResult result) => result switch
        {
            null => "no answer",
            { status: not PlayerIdentityStatus.Ok } => "error=" + result.status,
            { playerIdentity: null } => "UNEXPECTED null playerIdentity",
            _ => $"playerId={result.playerIdentity.playerId}, handle={result.playerIdentity.handle}",
        };
    }
}
