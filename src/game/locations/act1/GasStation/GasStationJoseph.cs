namespace Clv;

/// <summary>Joseph, his chair and his lamp, until he gives it away.</summary>
public class GasStationJoseph : VexelBehavior
{
    public bool lightGiven;
    Renderer josephBody, josephGlasses, horseheadBase;
    JosephLamp josephLamp;

    protected override void Create()
    {
        josephBody = Find("Joseph/JosephBody").Get<Renderer>();
        josephGlasses = Find("Joseph/JosephArmature/root/hip/torso/chest/head/glasses").Get<Renderer>();
        horseheadBase = Find("/GasStation/HorseheadBase").Get<Renderer>();
        josephLamp = Find("/JosephLamp").Get<JosephLamp>();
        EventManager.AddEventListener("joseph-hands-light-to-ravida", HandOver);
        EventManager.AddEventListener("reset-circuit-breaker", () => GasStationRavida.main.Alive()?.LampOff());
    }

    void HandOver()
    {
        if (lightGiven) return;
        lightGiven = true;
        josephLamp.LampOff();
        // With the power back nobody could lower it again: its button is gone.
        if (!GameStateManager.CheckCondition("one:left-gas-station|one:reset-circuit-breaker", false)) GasStationRavida.main.Alive()?.LampOn();
    }

    protected override void Start()
    {
        if (!GameStateManager.CheckCondition("one:lamp-given", false)) return;
        josephLamp.LampOff();
        josephLamp.enabled = false;
    }

    protected override void LateUpdate()
    {
        float glow = horseheadBase.material.GetFloat("_Emit");
        josephBody.material.Set("_Emit", glow);
        josephGlasses.material.Set("_Emit", glow);
        if (lightGiven || glow > 0.1f) josephLamp.enabled = false;
    }
}
