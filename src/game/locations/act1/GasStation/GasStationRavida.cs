namespace Clv;

/// <summary>Ravida's arm with the lamp, raised or lowered.</summary>
public class GasStationRavida : VexelBehavior
{
    [Singleton] public static GasStationRavida main;

    /// <summary>How far he raises the lamp, 0 to 1. Animated by a clip.</summary>
    public float lamp;
    public Switchable arm;
    public NavAgent agent;
    /// <summary>The lamp, and the hand that holds it.</summary>
    public Node lampTransform, hand;

    public bool lampEnabled => arm.isOn;

    protected override void Update() => UpdateLamp();

    protected override void OnDestroyed()
    {
        if (main == this) main = null;
    }

    /// <summary>Moves the lamp to the hand.</summary>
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
