namespace Clv;

public enum OverworldBikeFollowerState { Leading, Idling, Following }

/// <summary>Two musicians on a motorcycle, who follow the truck. Near the tavern, they lead the way there, unless they have already played.</summary>
public class OverworldBikeFollower : VexelBehavior
{
    const string BeforeSongCondition = "!lower-room-talked-to-ruvod-after-song";

    public NavAgent followAgent;
    /// <summary>Distances from the truck, in metres: the motorcycle stops below the minimum, and follows again beyond the maximum.</summary>
    public float minFollowRange, maxFollowRange;
    /// <summary>Distance over which the motorcycle stops, as the time that it needs for it at its current speed. In seconds.</summary>
    public float stoppingDistance;
    /// <summary>The musicians are on the road only if this condition is met when the scene starts.</summary>
    public string condition = "";
    public Node barLocation;
    public OverworldBikeFollowerState state = OverworldBikeFollowerState.Idling;
    public NavAgent agent;

    protected override void Start()
    {
        agent = Get<NavAgent>();
        state = OverworldBikeFollowerState.Idling;
        EventManager.AddEventListener("enter-tavern-area", () => SetState(OverworldBikeFollowerState.Leading));
        EventManager.AddEventListener("exit-tavern-area", () => SetState(OverworldBikeFollowerState.Idling));
        if (!GameStateManager.CheckCondition(condition, false)) node.IsActive = false;
    }

    void SetState(OverworldBikeFollowerState next)
    {
        if (GameStateManager.CheckCondition(BeforeSongCondition, false)) state = next;
    }

    protected override void Update()
    {
        switch (state)
        {
            case OverworldBikeFollowerState.Idling:
                if (Vector3.Distance(node.Position, followAgent.node.Position) > maxFollowRange) state = OverworldBikeFollowerState.Following;
                break;
            case OverworldBikeFollowerState.Following:
                if (agent.RemainingDistance != 0 && agent.RemainingDistance < minFollowRange) StopFollowing();
                else agent.SetDestination(followAgent.node.Position);
                break;
            case OverworldBikeFollowerState.Leading:
                agent.SetDestination(barLocation.Position);
                break;
        }
    }

    void StopFollowing()
    {
        agent.SetDestination(node.Position + agent.velocity * stoppingDistance);
        state = OverworldBikeFollowerState.Idling;
    }
}
