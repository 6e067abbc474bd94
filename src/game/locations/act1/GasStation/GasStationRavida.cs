namespace Clv;

/// <summary>Ravida with a lamp in his hand, up or down.</summary>
public class GasStationRavida : VexelBehavior
{
    public static GasStationRavida main;

    /// <summary>How far he holds it up; a clip writes it.</summary>
    public float lamp;
    public bool lampEnabled;
    public NavAgent agent;
    /// <summary>Where the lamp hangs.</summary>
    public Node hand;
    Node lampTransform;
    ClipState lampState;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
        agent = Get<NavAgent>();
    }

    protected override void Start()
    {
        lampTransform = Find("RavidaLamp");
        lampState = myAnimation["GasStationRavidaLamp"];
        lampState.layer = -1;
    }

    protected override void Update() => UpdateLamp();

    protected override void Destroyed()
    {
        if (main == this) main = null;
    }

    /// <summary>Keeps the lamp where it hangs from the hand.</summary>
    public virtual void UpdateLamp()
    {
        lampTransform.Position = hand.Position;
    }

    public virtual void LampOn()
    {
        if (!lampEnabled)
        {
            lampEnabled = true;
            Swing(4);
        }
        EventManager.TriggerEvent("lamp-on");
        if (GasStationD20.main.Exists()) GasStationD20.main.Available = false;
    }

    public virtual void LampOff()
    {
        if (lampEnabled)
        {
            lampEnabled = false;
            Swing(-4);
        }
        EventManager.TriggerEvent("lamp-off");
        if (GasStationD20.main.Exists()) GasStationD20.main.Available = true;
    }

    void Swing(float normalizedSpeed)
    {
        lampState.Run(normalizedSpeed);
        lampState.normalizedSpeed = normalizedSpeed;
    }
}
