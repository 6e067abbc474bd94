namespace Clv;

/// <summary>Tracks which characters are in the shop. The bell rings for the player character and the two captains; the sound of the shop depends on where the player character is.</summary>
public class FloatingGasStationInteriorTracking : VexelBehavior
{
    public Node vodizuv, derado, sailboatCaptain, motorboatCaptain;
    public bool haveVodizuv, haveDerado;

    void OnTriggerEnter(Collider other) => Pass(other.node, true);
    void OnTriggerExit(Collider other) => Pass(other.node, false);

    void Pass(Node visitor, bool inside)
    {
        if (haveVodizuv != inside && visitor == vodizuv)
        {
            haveVodizuv = inside;
            GameStateManager.SetGameVar("temp:vodizuv-inside", inside ? "true" : "false", true);
            Notice(visitor, inside);
        }
        else if (haveDerado != inside && visitor == derado)
        {
            haveDerado = inside;
            GameStateManager.SetGameVar("temp:derado-inside", inside ? "true" : "false", true);
            Notice(visitor, inside);
        }
        else if (visitor == sailboatCaptain || visitor == motorboatCaptain) FloatingGasStationSound.main.PlayBell();
    }

    static void Notice(Node who, bool inside)
    {
        ActorManager.main.Refresh();
        if (who.tag != "Player") return;
        if (inside) FloatingGasStationSound.main.GoInside();
        else FloatingGasStationSound.main.GoOutside();
    }
}
