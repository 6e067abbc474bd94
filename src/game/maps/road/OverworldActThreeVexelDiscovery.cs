namespace Clv;

/// <summary>Once round, the way the light goes: who takes the four turns in their order finds a road that is on no map.</summary>
public class OverworldActThreeVexelDiscovery : VexelBehavior
{
    const int Turns = 4;
    const string Entrance = "Barricade";

    public static OverworldActThreeVexelDiscovery main;
    /// <summary>For developers: whatever the story knows.</summary>
    public bool forceAvailable;
    public bool available = true;
    /// <summary>The last one taken in order, from 1; 0 for none.</summary>
    public int lastTurn;

    protected override void Create() => main = this;

    protected override void Start() => available = forceAvailable || GameStateManager.CheckCondition("lower-room-talked-to-ruvod-after-song", false);

    public void LogTurn(int turnNumber)
    {
        if (!available) return;
        lastTurn = turnNumber == lastTurn + 1 ? turnNumber : 0;
        if (lastTurn == Turns) StartCoroutine(Enter());
    }

    static IEnumerator<Wait> Enter()
    {
        EventManager.TriggerEvent("disable-input");
        Marker.main.Lock();
        OverworldTruck.main.agent.ClearPath();
        yield return Wait.Seconds(1);
        SceneChangeManager.TravelToScene(Entrance);
    }
}
