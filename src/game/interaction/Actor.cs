namespace Clv;

/// <summary>One possible caption: the first whose condition holds is shown.</summary>
public class ActorLabel
{
    public string condition = "", text = "", tid = "";
}

/// <summary>Someone or something that offers actions to a player who stands near.</summary>
[Order(-65)]
public class Actor : VexelBehavior
{
    public static Actor current, last;
    /// <summary>Nobody offers anything.</summary>
    public static bool suppressAll;
    public static string playerTag = "Player", markerTag = "Marker";

    public Node track, follow;
    public ActorTabLocking locking;
    public ActorTabPlacement rest;
    /// <summary>Seconds that the player must stay before the offer opens.</summary>
    public float delay;
    public List<ActorLabel> labels = [];
    public bool localPlayer;
    public string localPlayerTag = "";
    public Node localPlayerObject;

    public Node origin;
    public IActorTab tab;
    public bool haveTab;
    public ActorAction activeAction;
    public bool havePlayer, hadPlayerPreviousFrame, tabEnabled;
    public bool suppress;
    public ActorAction[] actions = [];
    public bool markRefresh, pendingAction;
    public string pendingActionSymbol;
    public bool forceTrigger;
    public float delayTime;
    public bool deactivated, closeEmptyTab;

    public void SetActions() { }
    public void Trigger(string a) { }
    public void OnTabAction(string a) { }
    public void Release() { }
    public string GetLabelText() => "";
    public new ActorAction Find(string name) => null;
    public void UpdatePriorities() { }
    public Vector3 GetPosition() => (track.Alive() ?? node).Position;
    public Node FindPointOfInterest() => null;
}
