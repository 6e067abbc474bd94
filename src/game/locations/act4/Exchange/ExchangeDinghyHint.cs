namespace Clv;

/// <summary>Sets the dinghy's throttle or stops it when it enters this volume, once, until <see cref="disableEvent"/> or, with <see cref="clearOnExit"/>, until it leaves. Also raises <see cref="triggerEvent"/>.</summary>
public class ExchangeDinghyHint : VexelBehavior
{
    public bool stop;
    /// <summary>Throttle while the hint is active, from 0 to 1.</summary>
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
