namespace Clv;

/// <summary>The hidden road of act 3: a player who takes four turns in the right order gets to the scene "Barricade".</summary>
public class OverworldActThreeVexelDiscovery : VexelBehavior
{
    const int TurnCount = 4;
    const string DestinationScene = "Barricade";

    public static OverworldActThreeVexelDiscovery main;
    /// <summary>Whether the road is available whatever the story's variables are. For developers.</summary>
    public bool forceAvailable;
    public bool available = true;
    /// <summary>Number of the last turn that was taken in the right order. 0 if there is none.</summary>
    public int lastTurn;

    protected override void Create() => main = this;

    protected override void Start() => available = forceAvailable || GameStateManager.CheckCondition("lower-room-talked-to-ruvod-after-song", false);

    public void LogTurn(int turnNumber)
    {
        if (!available) return;
        lastTurn = turnNumber == lastTurn + 1 ? turnNumber : 0;
        if (lastTurn == TurnCount) StartCoroutine(Enter());
    }

    static IEnumerator<Wait> Enter()
    {
        EventManager.TriggerEvent("disable-input");
        Marker.main.Lock();
        OverworldTruck.main.agent.ClearPath();
        yield return Wait.Seconds(1);
        SceneChangeManager.TravelToScene(DestinationScene);
    }
}
