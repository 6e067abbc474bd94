namespace Clv;

/// <summary>Ravida with a lamp in his hand, up or down.</summary>
public class GasStationRavida : VexelBehavior
{
    [Singleton] public static GasStationRavida main;

    /// <summary>How far he holds it up; a clip writes it.</summary>
    public float lamp;
    public Switchable arm;
    public NavAgent agent;
    /// <summary>The lamp, and where it hangs.</summary>
    public Node lampTransform, hand;

    public bool lampEnabled => arm.isOn;

    protected override void Update() => UpdateLamp();

    protected override void OnDestroyed()
    {
        if (main == this) main = null;
    }

    /// <summary>Keeps the lamp where it hangs from the hand.</summary>
    public virtual void UpdateLamp() => lampTransform.Position = hand.Position;

    public virtual void LampOn()
    {
        arm.On();
        EventManager.TriggerEvent("lamp-on");
        GasStationD20.main.Available = false;
    }

    public virtual void LampOff()
    {
        arm.Off();
        EventManager.TriggerEvent("lamp-off");
        GasStationD20.main.Available = true;
    }
}
