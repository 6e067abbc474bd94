namespace Clv;

/// <summary>Rick stops the player character in the hall. From then on one of four clerks at a time is available, and sends Ravida to the next one.</summary>
[Order(50)]
public class BureauRickInterception : VexelBehavior
{
    const string InterceptedVariable = "bureau-intercepted-by-rick", StepVariable = "bureau-runaround-step";

    public BureauStandingWorker rickWorker;
    public TextAsset conversationXmlFile;
    public Actor rebeccaActor, edActor, ellenActor, zariActor;
    public BureauDeskWorker zariWorker;
    /// <summary>Zari's look target during her conversation with Ravida.</summary>
    public Node ravidaLookTarget;
    /// <summary>The trigger of the clerks around Zari. It stays suppressed, so that they do not watch the player character.</summary>
    public BureauWorkerTrigger watchTrigger;

    /// <summary>Whether Rick's conversation is running, or waits for the end of another one.</summary>
    bool isIntercepting;

    static bool HasIntercepted => GameStateManager.CheckCondition(InterceptedVariable, false);

    protected override void Start()
    {
        EventManager.AddEventListener("end-rick-interception-conversation", () =>
        {
            Actor.suppressAll = false;
            Marker.main.Unlock();
            SetNextClerk("rebecca");
        });
        watchTrigger.suppress = true;
        rebeccaActor.suppress = edActor.suppress = ellenActor.suppress = true;
        zariActor.suppress = !HasIntercepted;
        rickWorker.node.IsActive = !HasIntercepted;
        foreach (string clerk in (ReadOnlySpan<string>)["rebecca", "ed", "ellen", "zari"])
        {
            string name = clerk;
            EventManager.AddEventListener("bureau-runaround-" + name, () => SetNextClerk(name));
        }
        EventManager.AddEventListener("bureau-start-zari-conversation", () => zariWorker.Watch(ravidaLookTarget));
        EventManager.AddEventListener("bureau-end-zari-conversation", () =>
        {
            watchTrigger.suppress = true;
            zariWorker.Unwatch();
        });
        Resume();
    }

    /// <summary>Makes the clerk available that Ravida was last sent to.</summary>
    void Resume()
    {
        string step = GameStateManager.GetGameVar(StepVariable).stringValue;
        if (step != "" && !GameStateManager.CheckCondition("storage-ravida-collapsed", false)) EventManager.TriggerEvent("bureau-runaround-" + step);
    }

    void SetNextClerk(string clerk)
    {
        rebeccaActor.suppress = clerk != "rebecca";
        edActor.suppress = clerk != "ed";
        ellenActor.suppress = clerk != "ellen";
        zariActor.suppress = clerk != "zari";
        GameStateManager.SetGameVar(StepVariable, clerk);
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player" && !isIntercepting && !HasIntercepted) StartCoroutine(Intercept(other.node));
    }

    IEnumerator<Wait> Intercept(Node visitor)
    {
        isIntercepting = true;
        rickWorker.watchTarget = visitor;
        rickWorker.isWatching = true;
        yield return StartCoroutine(Conversations.Play(conversationXmlFile, onStarted: () =>
        {
            Actor.suppressAll = true;
            // Otherwise the player character would walk past Rick.
            Marker.main.Stop(false);
            Marker.main.Lock();
        })).Settled;
        isIntercepting = false;
    }
}
