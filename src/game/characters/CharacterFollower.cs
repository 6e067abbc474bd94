namespace Clv;

public enum CharacterFollowerState { Idling, Following, Avoiding, Turning }

/// <summary>Stays near somebody: catches up, steps aside, turns to face him, looks where he looks.</summary>
public class CharacterFollower : VexelBehavior
{
    public NavAgent target;
    public float minRange = 1;
    public float maxRange = 3;
    public float avoidanceAngle = 20;
    public float movementThreshold = 0.025f;
    public bool allowAgentOverlap;
    public float agentSpacing = -1;
    public CharacterFollowerState state;
    /// <summary>A place to wait at instead of following.</summary>
    public Node targetOverride;
    public NavAgent agent;
    public float targetIdleTime, followerIdleTime;
    public NavAgent lastTarget;
    public CharacterManager manager, targetManager;

    public void SetDestination(Vector3 p) { }
}
