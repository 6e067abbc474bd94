namespace Clv;

/// <summary>Lets Raverav follow Ravida up the stairs, stand beside the television, and come down with him.</summary>
public class VorozedFarmHouseRaverav : VexelBehavior
{
    public CharacterCompanion raverav;
    public Node standPosition, tvPoi;
    VorozedFarmStaircase staircase;

    CharacterManager Manager => raverav.Get<CharacterManager>();

    protected override void Start()
    {
        staircase = raverav.Get<VorozedFarmStaircase>();
        if (!GameStateManager.CheckCondition("raverav-companion", false)) return;
        EventManager.AddEventListener("player-start-stairs-up", GoUpStairs);
        EventManager.AddEventListener("player-start-stairs-down", GoDownStairs);
        EventManager.AddEventListener("companion-end-stairs-up", MoveToTv);
        EventManager.AddEventListener("companion-end-stairs-down", FollowRavida);
    }

    public void GoUpStairs()
    {
        Hold();
        staircase.WalkUp();
        StartCoroutine(TimeUtils.Delay(MakeRoom, 8, false));
    }

    public void GoDownStairs()
    {
        Hold();
        staircase.WalkDown();
    }

    static void Hold()
    {
        Actor.suppressAll = true;
        EventManager.TriggerEvent("disable-input");
    }

    static void LetGo()
    {
        Actor.suppressAll = false;
        EventManager.TriggerEvent("enable-input");
    }

    /// <summary>Makes Ravida step away from the head of the stairs.</summary>
    static void MakeRoom()
    {
        var agent = VorozedFarmRavida.main.agent;
        agent.SetDestination(agent.node.Position - 0.5f * Axis.Right);
    }

    public void MoveToTv()
    {
        raverav.enabled = false;
        GoToTv();
        StartCoroutine(SeeThatSheGetsThere());
        StartCoroutine(TimeUtils.Delay(LetGo, 4, false));
    }

    void GoToTv()
    {
        Manager.LookAt(tvPoi);
        Manager.MoveTo(standPosition);
    }

    IEnumerator<Wait> SeeThatSheGetsThere()
    {
        var before = raverav.node.Position;
        yield return Wait.Seconds(1);
        if (Vector3.Distance(before, raverav.node.Position) >= 1) yield break;
        Manager.agent.enabled = false;
        raverav.node.Position -= Axis.Right;
        Manager.agent.enabled = true;
        GoToTv();
    }

    public void FollowRavida()
    {
        Manager.ClearLook();
        Manager.ClearMove(false);
        raverav.enabled = true;
        LetGo();
    }
}
