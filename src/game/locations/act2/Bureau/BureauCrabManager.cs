namespace Clv;

/// <summary>Hides the crabs until the organ is played for the first time. The player can then look at one crab in the lounge and at one by the water. Either look moves both places on to their next crab.</summary>
public class BureauCrabManager : VexelBehavior
{
    const float ReappearDelay = 5;

    public Actor[] loungeCrabActors = [], portCrabActors = [];
    public Node crabTransform, actorTransform;
    public int loungeCrabActorsCursor, portCrabActorsCursor;

    protected override void Start()
    {
        EventManager.AddEventListener("cycle-crab-actor", CycleActors);
        EventManager.AddEventListener("start-pipe-organ", RevealCrabs);
        if (GameStateManager.CheckCondition("bureau-hermit-crabs", false)) RevealCrabs();
        else Show(false);
        CycleActors();
    }

    void RevealCrabs()
    {
        GameStateManager.SetGameVar("bureau-hermit-crabs", true);
        Show(true);
    }

    void Show(bool visible) => crabTransform.IsActive = actorTransform.IsActive = visible;

    void CycleActors()
    {
        foreach (var actor in loungeCrabActors.Concat(portCrabActors)) actor.suppress = true;
        StartCoroutine(TimeUtils.Delay(() =>
        {
            EnableNext(loungeCrabActors, ref loungeCrabActorsCursor);
            EnableNext(portCrabActors, ref portCrabActorsCursor);
        }, ReappearDelay));
    }

    static void EnableNext(Actor[] actors, ref int nextIndex)
    {
        if (nextIndex < actors.Length) actors[nextIndex++].suppress = false;
    }

    protected override void Update() => Material.Global.Set("_BureauCrabAlbedo", 1 - BureauLighting.main.blend);
}
