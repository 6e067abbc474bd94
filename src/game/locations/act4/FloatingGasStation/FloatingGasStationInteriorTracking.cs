namespace Clv;

/// <summary>Tracks whether Vodizuv and Derado are in the shop. The bell rings for the player character and the two captains; the sound of the shop depends on where the player character is.</summary>
public class FloatingGasStationInteriorTracking : VexelBehavior
{
    public Node vodizuv, derado, sailboatCaptain, motorboatCaptain;
    public bool haveVodizuv, haveDerado;

    void OnTriggerEnter(Collider other) => UpdateVisitor(other.node, true);
    void OnTriggerExit(Collider other) => UpdateVisitor(other.node, false);

    void UpdateVisitor(Node visitor, bool isInside)
    {
        if (haveVodizuv != isInside && visitor == vodizuv)
        {
            haveVodizuv = isInside;
            GameStateManager.SetGameVar("temp:vodizuv-inside", isInside ? "true" : "false", true);
            UpdateActorsAndSound(visitor, isInside);
        }
        else if (haveDerado != isInside && visitor == derado)
        {
            haveDerado = isInside;
            GameStateManager.SetGameVar("temp:derado-inside", isInside ? "true" : "false", true);
            UpdateActorsAndSound(visitor, isInside);
        }
        else if (visitor == sailboatCaptain || visitor == motorboatCaptain) FloatingGasStationSound.main.PlayBell();
    }

    static void UpdateActorsAndSound(Node character, bool isInside)
    {
        ActorManager.main.Refresh();
        if (character.tag != "Player") return;
        if (isInside) FloatingGasStationSound.main.GoInside();
        else FloatingGasStationSound.main.GoOutside();
    }
}
