namespace Clv;

/// <summary>Joseph, his chair and his lamp, until he gives it away or gets it back.</summary>
public class GasStationJoseph : StoryBehavior
{
    public bool lightGiven;
    public Renderer josephBody, josephGlasses, horseheadBase;
    public JosephLamp josephLamp;

    static bool Returned => IsMetOrEmpty("one:returned-lamp");

    protected override void Create() => EventManager.AddEventListener("joseph-hands-light-to-ravida", HandOver);

    void HandOver()
    {
        if (lightGiven) return;
        lightGiven = true;
        josephLamp.LampOff();
        // With the power back nobody could lower it again: its button is gone.
        if (!IsMetOrEmpty("one:left-gas-station|one:reset-circuit-breaker")) GasStationRavida.main.OrNull()?.LampOn();
    }

    protected override void ApplyStoryState()
    {
        josephLamp.stays = Returned;
        if (Returned) josephLamp.LampOn();
    }

    protected override void LateUpdate()
    {
        float glow = horseheadBase.material.GetFloat("_Emit");
        josephBody.material.Set("_Emit", glow);
        josephGlasses.material.Set("_Emit", glow);
        // Under the sign he needs none; but what somebody has brought back is lit.
        josephLamp.enabled = Returned || !lightGiven && glow <= 0.1f && !IsMetOrEmpty("one:lamp-given");
    }
}
