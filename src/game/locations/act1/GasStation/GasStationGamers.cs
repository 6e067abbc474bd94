namespace Clv;

/// <summary>Three at a table, until the game is over.</summary>
public class GasStationGamers : VexelBehavior
{
    protected override void Start()
    {
        EventManager.AddEventListener("grab-d20", ClearTable);
        if (GameStateManager.CheckCondition("picked-up-d20", false)) ClearTable();
    }

    void ClearTable()
    {
        foreach (string gamer in (string[])["HillsideDez", "HillsideBob", "HillsideRivod"]) Find(gamer).Active = false;
        Find("GasStationGamers/GamerTable").Active = true;
        Find("GasStationGamers/GamerTableLines").Active = true;
    }
}
