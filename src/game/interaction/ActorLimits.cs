namespace Clv;

/// <summary>The actor offers nothing unless somebody is in this volume.</summary>
public class ActorLimits : Behaviour
{
    public Actor actor;
    public Collider agent;
    bool haveAgent;

    protected override void PhysicsStep() => haveAgent = false;

    void OnTriggerStay(Collider other) => haveAgent |= other == agent;

    protected override void Update() => actor.suppress = !haveAgent;
}
