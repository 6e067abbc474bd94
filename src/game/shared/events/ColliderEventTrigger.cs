namespace Clv;

/// <summary>Triggers one event when somebody comes into its volume, and one when nobody is left there.</summary>
public class ColliderEventTrigger : VexelBehavior
{
    public string enterEvent, exitEvent;
    /// <summary>Empty for anybody.</summary>
    public string otherTag = "Player";
    public bool haveTarget, hadTargetLastFrame;

    void OnTriggerStay(Collider other)
    {
        if (string.IsNullOrEmpty(otherTag) || other.node.tag == otherTag) haveTarget = true;
    }

    protected override void PhysicsStep()
    {
        if (haveTarget != hadTargetLastFrame)
        {
            hadTargetLastFrame = haveTarget;
            EventManager.TriggerEvent(haveTarget ? enterEvent : exitEvent);
        }
        haveTarget = false;
    }
}
