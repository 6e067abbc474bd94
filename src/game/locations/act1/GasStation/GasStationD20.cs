namespace Clv;

/// <summary>A die that glows in the dark, and so is only found without a lamp.</summary>
public class GasStationD20 : VexelBehavior
{
    public static GasStationD20 main;
    public Actor actor;
    public Node die;
    public float targetAlbedo;
    Renderer dieRenderer;
    bool available, playerInRange;

    static bool PickedUp => GameStateManager.CheckCondition("picked-up-d20", false);

    protected override void Create()
    {
        main = this;
        dieRenderer = die.Get<Renderer>();
    }

    protected override void Start()
    {
        dieRenderer.enabled = false;
        if (PickedUp) enabled = false;
        Available = false;
        EventManager.AddEventListener("grab-d20", () =>
        {
            GameStateManager.SetGameVar("picked-up-d20", "true", true);
            GasStation.main.TvOff();
            enabled = false;
            dieRenderer.enabled = false;
        });
    }

    /// <summary>The lamp is down: it may show itself.</summary>
    public bool Available
    {
        get => available;
        set
        {
            available = value;
            actor.suppress = !value;
            if (!playerInRange) return;
            if (value && GameStateManager.CheckCondition("met-gamers+!picked-up-d20", false))
            {
                FadeIn();
                actor.suppress = false;
            }
            else if (!value)
            {
                FadeOut();
                actor.suppress = true;
            }
        }
    }

    protected override void Update()
    {
        float albedo = dieRenderer.material.GetFloat("_Albedo");
        dieRenderer.material.Set("_Albedo", albedo + (targetAlbedo - albedo) * Math.Clamp(5 * Clock.Delta, 0, 1));
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player") return;
        playerInRange = true;
        // Taken is taken: contacts are still reported after this script has been switched off.
        if (enabled && GasStationRavida.main is { lampEnabled: false }) FadeIn();
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag != "Player") return;
        playerInRange = false;
        FadeOut();
    }

    void FadeIn()
    {
        dieRenderer.enabled = true;
        targetAlbedo = 1;
    }

    void FadeOut()
    {
        dieRenderer.enabled = false;
        dieRenderer.material.Set("_Albedo", 0);
        targetAlbedo = 0;
    }
}
