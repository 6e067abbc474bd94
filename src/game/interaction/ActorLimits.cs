namespace Clv;

/// <summary>Hides the actor's actions while <see cref="agent"/> is outside this volume.</summary>
public class ActorLimits : Behaviour
{
    public Actor actor;
    public Collider agent;
    bool haveAgent;

    protected override void PhysicsStep() => haveAgent = false;

    void OnTriggerStay(Collider other) => haveAgent |= other == agent;

    protected override void Update() => actor.suppress = !haveAgent;
}
