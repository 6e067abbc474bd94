namespace Clv;

/// <summary>The days in which the machine is the player's to look after: whom he takes on, what they get to do, and what comes of it.</summary>
public partial class ZaveriResourcesMetaGame : VexelBehavior
{
    const string Weaver = "weaver", Prefix = "zaveri-resources-";
    const int MostAssignments = 7;
    /// <summary>From here on the mould is part of the work.</summary>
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

    /// <summary>Whoever was taken on in an earlier visit is no longer there; only the scores stay.</summary>
    void BeginAnew()
    {
        foreach (string count in (ReadOnlySpan<string>)["time", "assistants", "today-available-assistants", "message-count"]) Write(count, 0);
        foreach (string flag in (ReadOnlySpan<string>)["hired-today", "weaver-available", "hired-weaver"]) GameStateManager.SetGameVar(Prefix + flag, false);
        foreach (string text in (ReadOnlySpan<string>)["last-hire", "assistant-who-followed-strangers"]) GameStateManager.SetGameVar(Prefix + text, "");
        Write("assistants-hireable", availableAssistants.Count);
    }

    static int Read(string name) => GameStateManager.GetGameVar(Prefix + name).ToInteger();
    static void Write(string name, int value) => GameStateManager.SetGameVar(Prefix + name, value);

    // ---- what the talks ask for

    public void OnSetupTestVars() => EventManager.TriggerEvent("zaveri-new-hire");
    public void OnDisplayResources() => ZaveriSimulation.main.Load("resources");
    public void OnDisplayPdp() => ZaveriSimulation.main.Load("pdp");
    public void OnBackToHOTMK() => ZaveriSimulation.main.Load("hotmk");

    /// <summary>One a day. Who is third at the latest is the Weaver.</summary>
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

    /// <summary>Written with its sign, a number below 0 would be taken off what was there.</summary>
    void WriteAvailable(int count)
    {
        todayAvailableAssistantCount = Math.Max(0, count);
        Write("today-available-assistants", todayAvailableAssistantCount);
    }

    // ---- the evening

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

    // ---- the night

    /// <summary>They have cleaned.</summary>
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
        // Nobody talks of her as if she were there.
        if (name == Weaver) GameStateManager.SetGameVar("zaveri-resources-weaver-available", false);
    }
}
