namespace Clv;

/// <summary>Joseph, who lends Ravida his lamp.</summary>
public class GasStationJoseph : StoryBehavior
{
    public bool lightGiven;
    public Renderer josephBody, josephGlasses, horseheadBase;
    public JosephLamp josephLamp;

    static bool IsLampReturned => IsMetOrEmpty("one:returned-lamp");

    protected override void Create() => EventManager.AddEventListener("joseph-hands-light-to-ravida", GiveLamp);

    void GiveLamp()
    {
        if (lightGiven) return;
        lightGiven = true;
        josephLamp.LampOff();
        // Once the power is back, the button that lowers the lamp is hidden.
        if (!IsMetOrEmpty("one:left-gas-station|one:reset-circuit-breaker")) GasStationRavida.main.OrNull()?.LampOn();
    }

    protected override void ApplyStoryState()
    {
        josephLamp.staysOn = IsLampReturned;
        if (IsLampReturned) josephLamp.LampOn();
    }

    protected override void LateUpdate()
    {
        float glow = horseheadBase.material.GetFloat("_Emit");
        josephBody.material.Set("_Emit", glow);
        josephGlasses.material.Set("_Emit", glow);
        // Below the lit sign he needs no lamp. One that has been returned is always lit.
        josephLamp.enabled = IsLampReturned || !lightGiven && glow <= 0.1f && !IsMetOrEmpty("one:lamp-given");
    }
}
