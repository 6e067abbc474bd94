/*
 * Brings Raverav up and down the stairs along with Ravida and holds the player's input back
 * meanwhile. The events that VorozedFarmHouseAction sends at the start of the stairs lock the
 * player and start VorozedFarmStaircase on her node. The end event of that staircase then leads
 * either to MoveToTv or to FollowRavida, and both end in UnlockPlayer, so a walk that never sends
 * its end event leaves the player locked.
 */
namespace Clv;

/// <summary>Lets Raverav follow Ravida up the stairs, stand beside the television, and come down with him.</summary>
public class VorozedFarmHouseRaverav : VexelBehavior
{
    public CharacterCompanion raverav;
    public Node standPosition, tvPoi;
    VorozedFarmStaircase staircase;

    CharacterManager RaveravManager => raverav.Get<CharacterManager>();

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
        LockPlayer();
        staircase.WalkUp();
        // The delay runs from the moment he starts on the stairs, not from her arrival.
        StartCoroutine(TimeUtils.Delay(MoveRavidaAside, 8, false));
    }

    public void GoDownStairs()
    {
        LockPlayer();
        staircase.WalkDown();
    }

    static void LockPlayer()
    {
        // On the way down, Ravida's own action sends enable-input when he arrives. This flag stays
        // set until she is down too.
        Actor.suppressAll = true;
        EventManager.TriggerEvent("disable-input");
    }

    static void UnlockPlayer()
    {
        Actor.suppressAll = false;
        EventManager.TriggerEvent("enable-input");
    }

    /// <summary>Makes Ravida step away from the head of the stairs.</summary>
    static void MoveRavidaAside()
    {
        var agent = VorozedFarmRavida.main.agent;
        agent.SetDestination(agent.node.Position - 0.5f * Axis.Right);
    }

    public void MoveToTv()
    {
        // The staircase switches this component on just before it sends its end event, so it has
        // to be switched off here again.
        raverav.enabled = false;
        WalkToTv();
        StartCoroutine(RetryIfStuck());
        StartCoroutine(TimeUtils.Delay(UnlockPlayer, 4, false));
    }

    void WalkToTv()
    {
        RaveravManager.LookAt(tvPoi);
        RaveravManager.MoveTo(standPosition);
    }

    IEnumerator<Wait> RetryIfStuck()
    {
        var previousPosition = raverav.node.Position;
        yield return Wait.Seconds(1);
        // Less than 1 unit in the first second counts as stuck: after 0.4 she is shifted by one
        // unit with her agent off and sent again, after 1.2 nothing happens. There is no second
        // check.
        if (Vector3.Distance(previousPosition, raverav.node.Position) >= 1) yield break;
        RaveravManager.agent.enabled = false;
        raverav.node.Position -= Axis.Right;
        RaveravManager.agent.enabled = true;
        WalkToTv();
    }

    public void FollowRavida()
    {
        RaveravManager.ClearLook();
        RaveravManager.ClearMove(false);
        raverav.enabled = true;
        UnlockPlayer();
    }
}
