namespace Clv;

/// <summary>Raises one event when the first collider enters its volume, and another when none is left inside.</summary>
public class ColliderEventTrigger : VexelBehavior
{
    public string enterEvent, exitEvent;
    /// <summary>Only colliders with this tag raise the events. Empty: any collider.</summary>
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
