namespace Clv;

/// <summary>A die that glows, but only while the lamp is lowered. Once it is found, the gamers' game is over, and the television is switched off.</summary>
public class GasStationD20 : StoryBehavior
{
    public static GasStationD20 main;
    public Actor actor;
    public Renderer die;
    bool available, playerInRange;

    protected override void Create() => main = this;

    protected override void Start()
    {
        base.Start();
        Available = !IsMetOrEmpty("lamp-given");
        EventManager.AddEventListener("take-d20", () => Available = false);
        EventManager.AddEventListener("grab-d20", () => GameStateManager.SetGameVar("picked-up-d20", true));
    }

    protected override void ApplyStoryState()
    {
        if (IsMetOrEmpty("picked-up-d20")) GasStation.main.TvOff();
    }

    /// <summary>Whether no raised lamp outshines the die. Cleared when the player takes it.</summary>
    public bool Available
    {
        get => available;
        set
        {
            available = value;
            actor.suppress = !value;
        }
    }

    protected override void Update()
    {
        die.enabled = playerInRange && available && IsMetOrEmpty("met-gamers+!picked-up-d20");
        float albedo = die.material.GetFloat("_Albedo");
        die.material.Set("_Albedo", die.enabled ? albedo + (1 - albedo) * Math.Clamp(5 * Clock.Delta, 0, 1) : 0);
    }

    void OnTriggerEnter(Collider other) => playerInRange |= other.node.tag == "Player";
    void OnTriggerExit(Collider other) => playerInRange &= other.node.tag != "Player";
}
