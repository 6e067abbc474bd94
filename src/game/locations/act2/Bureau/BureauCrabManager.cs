namespace Clv;

/// <summary>Hides the crabs until the organ is played for the first time. Of the crabs that the player can look at, one in each place is available at a time.</summary>
public class BureauCrabManager : VexelBehavior
{
    const float Shyness = 5;

    public Actor[] loungeCrabActors = [], portCrabActors = [];
    public Node crabTransform, actorTransform;
    public int loungeCrabActorsCursor, portCrabActorsCursor;

    protected override void Start()
    {
        EventManager.AddEventListener("cycle-crab-actor", Cycle);
        EventManager.AddEventListener("start-pipe-organ", ComeOut);
        if (GameStateManager.CheckCondition("bureau-hermit-crabs", false)) ComeOut();
        else Show(false);
        Cycle();
    }

    void ComeOut()
    {
        GameStateManager.SetGameVar("bureau-hermit-crabs", true);
        Show(true);
    }

    void Show(bool there) => crabTransform.Active = actorTransform.Active = there;

    void Cycle()
    {
        foreach (var actor in loungeCrabActors.Concat(portCrabActors)) actor.suppress = true;
        StartCoroutine(TimeUtils.Delay(() =>
        {
            Offer(loungeCrabActors, ref loungeCrabActorsCursor);
            Offer(portCrabActors, ref portCrabActorsCursor);
        }, Shyness));
    }

    static void Offer(Actor[] actors, ref int next)
    {
        if (next < actors.Length) actors[next++].suppress = false;
    }

    protected override void Update() => Material.Global.Set("_BureauCrabAlbedo", 1 - BureauLighting.main.blend);
}
