namespace Clv;

/// <summary>Knows who is in the shop. Customers ring the bell; the sound goes in and out with whoever is played.</summary>
public class FloatingGasStationInteriorTracking : VexelBehavior
{
    public Node vodizuv, derado, sailboatCaptain, motorboatCaptain;
    public bool haveVodizuv, haveDerado;

    void OnTriggerEnter(Collider other)
    {
        if (!haveVodizuv && other.node == vodizuv) Pass(ref haveVodizuv, vodizuv, "temp:vodizuv-inside");
        else if (!haveDerado && other.node == derado) Pass(ref haveDerado, derado, "temp:derado-inside");
        else if (IsCaptain(other.node)) FloatingGasStationSound.main.PlayBell();
    }

    void OnTriggerExit(Collider other)
    {
        if (haveVodizuv && other.node == vodizuv) Pass(ref haveVodizuv, vodizuv, "temp:vodizuv-inside");
        else if (haveDerado && other.node == derado) Pass(ref haveDerado, derado, "temp:derado-inside");
        else if (IsCaptain(other.node)) FloatingGasStationSound.main.PlayBell();
    }

    bool IsCaptain(Node visitor) => visitor == sailboatCaptain || visitor == motorboatCaptain;

    static void Pass(ref bool inside, Node who, string variable)
    {
        inside = !inside;
        GameStateManager.SetGameVar(variable, inside ? "true" : "false", true);
        ActorManager.main.Refresh();
        if (who.tag != "Player") return;
        if (inside) FloatingGasStationSound.main.GoInside();
        else FloatingGasStationSound.main.GoOutside();
    }
}
