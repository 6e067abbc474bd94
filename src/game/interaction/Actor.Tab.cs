namespace Clv;

public partial class Actor
{
    /// <summary>Hides the tabs of all actors.</summary>
    public static bool suppressAll;
    /// <summary>Creates a tab in the style of the interface.</summary>
    public static Func<string, ActorTabPlacement, IActorTab> TabFactory = (name, rest) => UIManager.main.CreateTab(name, rest);

    public ActorTabLocking locking;
    public ActorTabPlacement rest;
    /// <summary>Time in seconds that the player character must be in the volume before the tab opens.</summary>
    public float delay;
    public List<ActorLabel> labels = [];
    /// <summary>Hides the tab of this actor.</summary>
    public bool suppress;
    /// <summary>Whether the tracked character or object is inactive. The tab is then closed.</summary>
    bool isTrackInactive => track is { IsActiveInScene: false };

    public IActorTab tab;
    public bool haveTab => tab != null;
    public bool tabEnabled;
    float delayTime;
    bool closeEmptyTab;
    string shownLabel;

    /// <summary>Called when the player selects an action on the tab. The action only runs if the player character is still in the actor's volume.</summary>
    public void OnTabAction(string a) => pendingAction = a;

    /// <summary>Finds the available actions and updates the tab.</summary>
    public void SetActions()
    {
        closeEmptyTab = false;
        var previousActions = actions;
        actions = [.. node.GetAll<ActorAction>().Where(a => a.IsActive)];
        bool changed = !actions.SequenceEqual(previousActions);
        if (havePlayer && actions.Length > 0 && !haveTab)
        {
            CreateTab();
            changed = true;
        }
        if (actions.Length == 0 && haveTab) closeEmptyTab = true;
        else if (haveTab && (changed || GetLabelText() != shownLabel))
        {
            shownLabel = GetLabelText();
            tab.SetContents(shownLabel, [.. actions.Select(a => a.symbol)]);
            UpdatePriorities();
        }
    }

    public void UpdatePriorities() => tab?.SetPriorities([.. actions.Select(a => a.priority)]);

    void CreateTab()
    {
        tab = TabFactory(name + "Tab", rest);
        tab.SetTrackTransform(track.OrNull() ?? origin);
        tab.SetActionHandler(OnTabAction);
        tab.SetListener(node);
        DebugLog("tab created");
    }

    void DestroyTab()
    {
        if (!haveTab) return;
        tab.Remove();
        tab = null;
        closeEmptyTab = false;
        DebugLog("tab destroyed");
    }

    void UpdateTab()
    {
        tab.SetLocking(locking);
        tab.SetRestPlacement(rest);
        delayTime = MathF.Min(delay, delayTime + Clock.Delta);
        bool inConversation = DialogManager.main.Exists() && DialogManager.main.dialogRunning;
        if (suppress || suppressAll || isTrackInactive || closeEmptyTab || inConversation || current.Exists() || CameraCutaway.Current.Exists()) tab.Close();
        else if (!tabEnabled)
        {
            if (tab.GetOpenedState()) tab.Close();
        }
        else if (!tab.GetOpenedState() && delayTime == delay) tab.Open();
    }

    public string GetLabelText()
    {
        var label = labels.Find(l => GameStateManager.CheckCondition(l.condition, true));
        if (label == null) return "";
        tab?.SetDebugLocData(label.text, label.tid);
        if (!LocManager.main.Exists()) return label.text;
        return label.text.StartsWith("${") ? LocManager.main.LocVariable(label.text) : LocManager.main.Loc(label.text, label.tid);
    }
}
