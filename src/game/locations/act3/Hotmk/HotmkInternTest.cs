namespace Clv;

/// <summary>The intern, who walks back and forth between two spots.</summary>
public class HotmkInternTest : VexelBehavior
{
    static readonly Vector2 pauseRange = new(12, 24);

    public Node firstSpot, secondSpot;
    /// <summary>Events that stop the walk, for example for a conversation, and resume it.</summary>
    public string disableEventName = "", enableEventName = "";
    public CharacterManager manager;
    public bool walking = true;

    protected override void Start()
    {
        manager = Get<CharacterManager>();
        EventManager.AddEventListener(disableEventName, () =>
        {
            walking = false;
            manager.ClearMove();
        });
        EventManager.AddEventListener(enableEventName, () => walking = true);
        StartCoroutine(WalkBetweenSpots());
    }

    IEnumerator<Wait> WalkBetweenSpots()
    {
        manager.MoveTo(firstSpot);
        for (var next = secondSpot; ; next = next == firstSpot ? secondSpot : firstSpot)
        {
            do yield return Wait.Seconds(SharedRandom.Range(pauseRange.X, pauseRange.Y));
            while (!walking);
            manager.ClearMove();
            manager.MoveTo(next);
        }
    }
}
