/*
 * Keeps the state of the game in fields and passes it to conversations through game variables with
 * a common prefix; events bound in AddListeners lead back to the handlers here. During a day,
 * OnNewHire adds an assistant, and OnAssignResearch raises the count of a category and uses up
 * available assistants. OnAdvanceDay turns the counts into reports, whose results change realism
 * and romance, then grows the mould, stores the scores and frees the assistants for the next day.
 * Realism, romance and mould outlast a visit because Start reads them back.
 */
namespace Clv;

/// <summary>A game of several days in which the player runs the machine: hires assistants, gives them work, and reads their reports.</summary>
public partial class ZaveriResourcesMetaGame : VexelBehavior
{
    const string Weaver = "weaver", VariablePrefix = "zaveri-resources-";
    const int MaxAssignments = 7;
    /// <summary>Above this amount, mould changes the other scores every day.</summary>
    const int MoldThreshold = 39;

    static readonly string[] allAssistants = ["mary_ann", "rick", "greg", Weaver, "andrew", "amy", "roberta"];

    public TextAsset researchResultsXml;
    /// <summary>
    /// The keys serve three purposes: they name the assignment events, they are the categories that
    /// the XML may use, and GetResultMessage looks results up by them.
    /// </summary>
    public Dictionary<string, List<ZaveriResearchResult>> researchResults = new() { ["debugging"] = [], ["transcription"] = [], ["speculation"] = [] };
    public List<string> availableAssistants = [], hiredAssistants = [];
    public int debuggingAssignmentCount, transcriptionAssignmentCount, speculationAssignmentCount;
    /// <summary>
    /// Hired assistants without work today. A hire raises it, an assignment lowers it, and the end
    /// of the day sets it to the number of hired assistants.
    /// </summary>
    public int todayAvailableAssistantCount;
    public int realism, romance, mold, time;

    protected override void Start()
    {
        AddListeners();
        availableAssistants = [.. allAssistants];
        ListUtils.Shuffle(availableAssistants);
        hiredAssistants = [];
        realism = ReadVariable("realism");
        romance = ReadVariable("romance");
        mold = ReadVariable("mold");
        // Must follow the filling of availableAssistants, whose count it stores as the number that
        // can still be hired.
        ResetVariables();
        ParseResearchResultsXml();
    }

    void AddListeners()
    {
        foreach (var (name, action) in (ReadOnlySpan<(string, Action)>)[
            ("setup-zaveri-test-vars", OnSetupTestVars),
            ("zaveri-new-hire", OnNewHire),
            ("zaveri-advance-day", OnAdvanceDay),
            ("display-resources", OnDisplayResources),
            ("display-pdp", OnDisplayPdp),
            ("pdp-skeletons-appear", OnSkeletonsAppear),
            ("back-to-hotmk", OnBackToHOTMK),
            ("assistant-follows-strangers", OnAssistantFollowsStrangers),
            ("weaver-follows-strangers", OnWeaverFollowsStrangers)])
            EventManager.AddEventListener(name, action);
        // Registers one event per category and number, 3 × 7 = 21 in all, such as
        // "zaveri-assign-debugging-2", because the handlers take no arguments and the name has to
        // carry them.
        foreach (string category in researchResults.Keys)
            for (int n = 1; n <= MaxAssignments; n++)
            {
                // The lambda needs its own copy: all iterations share n, so every handler would
                // otherwise see its final value, 8.
                int count = n;
                EventManager.AddEventListener($"zaveri-assign-{category}-{n}", () => OnAssignResearch(category, count));
            }
    }

    /// <summary>Assistants from an earlier visit are gone, but the scores remain.</summary>
    void ResetVariables()
    {
        foreach (string counter in (ReadOnlySpan<string>)["time", "assistants", "today-available-assistants", "message-count"]) WriteVariable(counter, 0);
        foreach (string flag in (ReadOnlySpan<string>)["hired-today", "weaver-available", "hired-weaver"]) GameStateManager.SetGameVar(VariablePrefix + flag, false);
        foreach (string text in (ReadOnlySpan<string>)["last-hire", "assistant-who-followed-strangers"]) GameStateManager.SetGameVar(VariablePrefix + text, "");
        WriteVariable("assistants-hireable", availableAssistants.Count);
    }

    static int ReadVariable(string name) => GameStateManager.GetGameVar(VariablePrefix + name).ToInteger();
    static void WriteVariable(string name, int value) => GameStateManager.SetGameVar(VariablePrefix + name, value);

    // ---- conversation events

    public void OnSetupTestVars() => EventManager.TriggerEvent("zaveri-new-hire");
    public void OnDisplayResources() => ZaveriSimulation.main.Load("resources");
    public void OnDisplayPdp() => ZaveriSimulation.main.Load("pdp");
    public void OnBackToHOTMK() => ZaveriSimulation.main.Load("hotmk");

    /// <summary>Hires a random assistant, one a day. As soon as two are there, the Weaver is the next, unless she has been hired before.</summary>
    public void OnNewHire()
    {
        // A second hire on the same day is ignored until OnAdvanceDay resets the variable.
        if (GameStateManager.CheckCondition("zaveri-resources-hired-today", false) || availableAssistants.Count == 0) return;
        ListUtils.Shuffle(availableAssistants);
        // With two assistants hired and the Weaver still available, she is certain to be the
        // third. Before that she can only come by chance, as the first of the shuffled list.
        string name = hiredAssistants.Count > 1 && availableAssistants.Contains(Weaver) ? Weaver : availableAssistants[0];
        availableAssistants.Remove(name);
        GameStateManager.SetGameVar("zaveri-resources-last-hire", name);
        hiredAssistants.Add(name);
        WriteVariable("assistants", hiredAssistants.Count);
        // A new assistant can be given work on the day of the hire.
        SetAvailableAssistants(todayAvailableAssistantCount + 1);
        GameStateManager.SetGameVar("zaveri-resources-hired-today", "true");
        if (name == Weaver)
        {
            GameStateManager.SetGameVar("zaveri-resources-weaver-available", true);
            GameStateManager.SetGameVar("zaveri-resources-hired-weaver", true);
        }
        WriteVariable("assistants-hireable", availableAssistants.Count);
    }

    public void OnAssignResearch(string category, int n)
    {
        // Adds instead of assigning, so several assignments to one category on the same day sum
        // up.
        if (category == "debugging") debuggingAssignmentCount += n;
        else if (category == "transcription") transcriptionAssignmentCount += n;
        else if (category == "speculation") speculationAssignmentCount += n;
        SetAvailableAssistants(todayAvailableAssistantCount - n);
    }

    /// <summary>Never negative: a value with a minus sign would be subtracted from the stored one.</summary>
    void SetAvailableAssistants(int count)
    {
        todayAvailableAssistantCount = Math.Max(0, count);
        WriteVariable("today-available-assistants", todayAvailableAssistantCount);
    }

    // ---- end of the day

    public virtual void OnAdvanceDay()
    {
        ZaveriSimulation.main.Load("pdp");
        // The order matters: the reports need the counts that are cleared below, and GrowMold must
        // come after them, because it clamps and stores the scores that the reports have changed.
        WriteReports();
        GrowMold();
        WriteVariable("time", ++time);
        debuggingAssignmentCount = transcriptionAssignmentCount = speculationAssignmentCount = 0;
        SetAvailableAssistants(hiredAssistants.Count);
        GameStateManager.SetGameVar("zaveri-resources-hired-today", "false");
    }

    void WriteReports()
    {
        WriteVariable("message-count", 0);
        for (int i = 1; i <= 3; i++) GameStateManager.SetGameVar(VariablePrefix + "message-" + i, "");
        // The queue is a shuffled copy, so hiredAssistants keeps its order and each assistant
        // reports at most once a day.
        var reporters = new Queue<string>(Shuffled(hiredAssistants));
        int messages = 0;
        // Assignments beyond the number of hired assistants give no report. With three hired, two
        // on debugging and two on speculation, messages 1 and 2 are about debugging, message 3 is
        // about speculation, and the queue is then empty.
        foreach (var (category, count) in (ReadOnlySpan<(string, int)>)[
            ("debugging", debuggingAssignmentCount), ("transcription", transcriptionAssignmentCount), ("speculation", speculationAssignmentCount)])
            for (int i = 0; i < count && reporters.Count > 0; i++)
                GameStateManager.SetGameVar(VariablePrefix + "message-" + ++messages, GetResultMessage(category, reporters.Dequeue()));
        WriteVariable("message-count", messages);
    }

    void GrowMold()
    {
        mold += Vary(10);
        // Tested after today's growth, so 39 has no effect yet and 40 does. Growing by 10 a day
        // from 0, mould first raises romance and lowers realism on the fourth day.
        if (mold > MoldThreshold)
        {
            romance += Vary(10);
            realism -= Vary(10);
        }
        (mold, realism, romance) = (Math.Clamp(mold, 0, 100), Math.Clamp(realism, 0, 100), Math.Clamp(romance, 0, 100));
        // Written only after the clamp to 0 to 100, since reports and mould can push a score below
        // zero, and a negative value would be subtracted from the stored one.
        WriteVariable("realism", realism);
        WriteVariable("romance", romance);
        WriteVariable("mold", mold);
    }

    /// <summary>
    /// Spreads an amount by up to 2 either way, so Vary(10) lies between 8 and 12.
    /// </summary>
    static int Vary(int amount) => SharedRandom.Range(-2, 2) + amount;

    static List<T> Shuffled<T>(List<T> list)
    {
        List<T> copy = [.. list];
        ListUtils.Shuffle(copy);
        return copy;
    }

    // ---- night

    /// <summary>The skeletons have removed the mould.</summary>
    public void OnSkeletonsAppear()
    {
        // ZaveriPdp shows the skeletons at the same event. Growth starts again from zero on the
        // next day.
        mold = 0;
        WriteVariable("mold", 0);
    }

    public void OnAssistantFollowsStrangers()
    {
        if (hiredAssistants.Count == 0) return;
        // Shuffles the list itself to pick a random assistant; this does no harm, as no other
        // method relies on the order of hiring.
        ListUtils.Shuffle(hiredAssistants);
        string name = hiredAssistants[0];
        // Stores the printable name, unlike last-hire, which holds the raw one.
        GameStateManager.SetGameVar("zaveri-resources-assistant-who-followed-strangers", PrintableAssistantName(name));
        RemoveAssistant(name);
        todayAvailableAssistantCount = Math.Max(0, todayAvailableAssistantCount - 1);
    }

    public void OnWeaverFollowsStrangers()
    {
        RemoveAssistant(Weaver);
        SetAvailableAssistants(todayAvailableAssistantCount - 1);
    }

    /// <summary>
    /// Does not put the name back into availableAssistants, so someone who has left cannot be hired
    /// again during this visit. A name that is not in the list leaves it unchanged.
    /// </summary>
    void RemoveAssistant(string name)
    {
        hiredAssistants.Remove(name);
        WriteVariable("assistants", hiredAssistants.Count);
        // Conversations must not mention her as present.
        if (name == Weaver) GameStateManager.SetGameVar("zaveri-resources-weaver-available", false);
    }
}
