namespace Clv;

/// <summary>A game of several days in which the player runs the machine: hires assistants, gives them work, and reads their reports.</summary>
public partial class ZaveriResourcesMetaGame : VexelBehavior
{
    const string Weaver = "weaver", Prefix = "zaveri-resources-";
    const int MostAssignments = 7;
    /// <summary>Above this amount, mould changes the other scores every day.</summary>
    const int Overgrown = 39;

    static readonly string[] pool = ["mary_ann", "rick", "greg", Weaver, "andrew", "amy", "roberta"];

    public TextAsset researchResultsXml;
    public Dictionary<string, List<ZaveriResearchResult>> researchResults = new() { ["debugging"] = [], ["transcription"] = [], ["speculation"] = [] };
    public List<string> availableAssistants = [], hiredAssistants = [];
    public int debuggingAssignmentCount, transcriptionAssignmentCount, speculationAssignmentCount;
    public int todayAvailableAssistantCount;
    public int realism, romance, mold, time;

    protected override void Start()
    {
        Listen();
        availableAssistants = [.. pool];
        ListUtils.Shuffle(availableAssistants);
        hiredAssistants = [];
        realism = Read("realism");
        romance = Read("romance");
        mold = Read("mold");
        BeginAnew();
        ParseResearchResultsXml();
    }

    void Listen()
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
        foreach (string category in researchResults.Keys)
            for (int n = 1; n <= MostAssignments; n++)
            {
                int count = n;
                EventManager.AddEventListener($"zaveri-assign-{category}-{n}", () => OnAssignResearch(category, count));
            }
    }

    /// <summary>Assistants from an earlier visit are gone. Only the scores remain.</summary>
    void BeginAnew()
    {
        foreach (string count in (ReadOnlySpan<string>)["time", "assistants", "today-available-assistants", "message-count"]) Write(count, 0);
        foreach (string flag in (ReadOnlySpan<string>)["hired-today", "weaver-available", "hired-weaver"]) GameStateManager.SetGameVar(Prefix + flag, false);
        foreach (string text in (ReadOnlySpan<string>)["last-hire", "assistant-who-followed-strangers"]) GameStateManager.SetGameVar(Prefix + text, "");
        Write("assistants-hireable", availableAssistants.Count);
    }

    static int Read(string name) => GameStateManager.GetGameVar(Prefix + name).ToInteger();
    static void Write(string name, int value) => GameStateManager.SetGameVar(Prefix + name, value);

    // ---- conversation events

    public void OnSetupTestVars() => EventManager.TriggerEvent("zaveri-new-hire");
    public void OnDisplayResources() => ZaveriSimulation.main.Load("resources");
    public void OnDisplayPdp() => ZaveriSimulation.main.Load("pdp");
    public void OnBackToHOTMK() => ZaveriSimulation.main.Load("hotmk");

    /// <summary>Hires one assistant a day. The third one is the Weaver, unless she has come earlier.</summary>
    public void OnNewHire()
    {
        if (GameStateManager.CheckCondition("zaveri-resources-hired-today", false) || availableAssistants.Count == 0) return;
        ListUtils.Shuffle(availableAssistants);
        string name = hiredAssistants.Count > 1 && availableAssistants.Contains(Weaver) ? Weaver : availableAssistants[0];
        availableAssistants.Remove(name);
        GameStateManager.SetGameVar("zaveri-resources-last-hire", name);
        hiredAssistants.Add(name);
        Write("assistants", hiredAssistants.Count);
        WriteAvailable(todayAvailableAssistantCount + 1);
        GameStateManager.SetGameVar("zaveri-resources-hired-today", "true");
        if (name == Weaver)
        {
            GameStateManager.SetGameVar("zaveri-resources-weaver-available", true);
            GameStateManager.SetGameVar("zaveri-resources-hired-weaver", true);
        }
        Write("assistants-hireable", availableAssistants.Count);
    }

    public void OnAssignResearch(string category, int n)
    {
        if (category == "debugging") debuggingAssignmentCount += n;
        else if (category == "transcription") transcriptionAssignmentCount += n;
        else if (category == "speculation") speculationAssignmentCount += n;
        WriteAvailable(todayAvailableAssistantCount - n);
    }

    /// <summary>Never negative: a value with a minus sign would be subtracted from the stored one.</summary>
    void WriteAvailable(int count)
    {
        todayAvailableAssistantCount = Math.Max(0, count);
        Write("today-available-assistants", todayAvailableAssistantCount);
    }

    // ---- end of the day

    public virtual void OnAdvanceDay()
    {
        ZaveriSimulation.main.Load("pdp");
        Report();
        Grow();
        Write("time", ++time);
        debuggingAssignmentCount = transcriptionAssignmentCount = speculationAssignmentCount = 0;
        WriteAvailable(hiredAssistants.Count);
        GameStateManager.SetGameVar("zaveri-resources-hired-today", "false");
    }

    void Report()
    {
        Write("message-count", 0);
        for (int i = 1; i <= 3; i++) GameStateManager.SetGameVar(Prefix + "message-" + i, "");
        var people = new Queue<string>(Shuffled(hiredAssistants));
        int messages = 0;
        foreach (var (category, count) in (ReadOnlySpan<(string, int)>)[
            ("debugging", debuggingAssignmentCount), ("transcription", transcriptionAssignmentCount), ("speculation", speculationAssignmentCount)])
            for (int i = 0; i < count && people.Count > 0; i++)
                GameStateManager.SetGameVar(Prefix + "message-" + ++messages, GetResultMessage(category, people.Dequeue()));
        Write("message-count", messages);
    }

    void Grow()
    {
        mold += About(10);
        if (mold > Overgrown)
        {
            romance += About(10);
            realism -= About(10);
        }
        (mold, realism, romance) = (Math.Clamp(mold, 0, 100), Math.Clamp(realism, 0, 100), Math.Clamp(romance, 0, 100));
        Write("realism", realism);
        Write("romance", romance);
        Write("mold", mold);
    }

    static int About(int amount) => SharedRandom.Range(-2, 2) + amount;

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
        mold = 0;
        Write("mold", 0);
    }

    public void OnAssistantFollowsStrangers()
    {
        if (hiredAssistants.Count == 0) return;
        ListUtils.Shuffle(hiredAssistants);
        string name = hiredAssistants[0];
        GameStateManager.SetGameVar("zaveri-resources-assistant-who-followed-strangers", PrintableAssistantName(name));
        Leave(name);
        todayAvailableAssistantCount = Math.Max(0, todayAvailableAssistantCount - 1);
    }

    public void OnWeaverFollowsStrangers()
    {
        Leave(Weaver);
        WriteAvailable(todayAvailableAssistantCount - 1);
    }

    void Leave(string name)
    {
        hiredAssistants.Remove(name);
        Write("assistants", hiredAssistants.Count);
        // Conversations must not mention her as present.
        if (name == Weaver) GameStateManager.SetGameVar("zaveri-resources-weaver-available", false);
    }
}
