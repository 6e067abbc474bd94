namespace Clv;

/// <summary>Plays the cat's six meows in random order; while Duvo records something on the first evening, as they sound on tape.</summary>
public class TugboatCat : VexelBehavior
{
    const int MeowCount = 6;

    [Singleton] public static TugboatCat main;

    public bool duvoIsRecordingCat;
    /// <summary>Numbers of the meows that have not been played in this round.</summary>
    public List<int> meowIndices = [];
    CharacterGestures gestures;

    protected override void Create()
    {
        gestures = Get<CharacterGestures>();
    }

    protected override void Start()
    {
        EventManager.AddEventListener("start-recording", OnStartRecording);
        EventManager.AddEventListener("end-recording", OnEndRecording);
        DebugManager.AddKeyLateUpdate(Key.M, Meow);
    }

    public void OnStartRecording() => duvoIsRecordingCat = GameStateManager.CheckCondition("tugboat-vignette=Opening+!tugboat-duvo-recorded-cat");
    public void OnEndRecording() => duvoIsRecordingCat = false;

    public void Meow()
    {
        if (meowIndices.Count == 0)
        {
            meowIndices.AddRange(Enumerable.Range(1, MeowCount));
            ListUtils.Shuffle(meowIndices);
        }
        int next = meowIndices[0];
        meowIndices.RemoveAt(0);
        gestures.Enter("Meow");
        AudioEventManager.main.Play((duvoIsRecordingCat ? "meow-tape-" : "meow-live-") + next, 1);
    }
}
