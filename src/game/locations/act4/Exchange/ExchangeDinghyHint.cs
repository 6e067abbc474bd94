namespace Clv;

/// <summary>A place on the course where the dinghy slows down, or waits until it is told to go on. Once.</summary>
public class ExchangeDinghyHint : VexelBehavior
{
    public bool stop;
    /// <summary>The throttle while it is in force.</summary>
    public float speed;
    public string triggerEvent = "", disableEvent = "", condition = "";
    public bool clearOnExit;
    public bool triggered;

    static ExchangeDinghy Dinghy => ExchangeDinghy.main;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player" || triggered || condition != "" && !GameStateManager.CheckCondition(condition, false)) return;
        triggered = true;
        if (disableEvent != "") EventManager.AddEventListener(disableEvent, OnDisableHint, true);
        Dinghy.hint = this;
        if (stop) Dinghy.stop = true;
        EventManager.TriggerEvent(triggerEvent);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player" && triggered && clearOnExit) OnDisableHint();
    }

    public void OnDisableHint()
    {
        if (Dinghy.hint != this) return;
        Dinghy.hint = null;
        if (stop) Dinghy.stop = false;
    }
}
