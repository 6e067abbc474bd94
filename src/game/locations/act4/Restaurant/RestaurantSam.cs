namespace Clv;

/// <summary>Sam, who carries the hook. The catch shakes his arm. On his way back he stops at every second or fourth pause of the conversation, depending on the text speed.</summary>
public class RestaurantSam : VexelBehavior
{
    /// <summary>Degrees by which he lifts his arm indoors, so that the catch stays above the floor.</summary>
    const float IndoorArmLift = 54;

    [Singleton] public static RestaurantSam main;

    public Node upperarm;
    /// <summary>The edge of the floor. Beside it the catch hangs over the river.</summary>
    public Node edge;
    /// <summary>Degrees per metre that the catch pulls.</summary>
    public float shakeFactor = 30;
    public float shakeAcceleration = 200;

    public float shake, shakeVelocity;
    public CharacterManager manager;
    public bool samReturning;
    /// <summary>Number of times that the conversation has waited for the player while Sam returned.</summary>
    public int dialogPrompt;
    public int dialogPauseFactor = 2;

    protected override void Create()
    {
        manager = Get<CharacterManager>();
    }

    protected override void Start()
    {
        EventManager.AddEventListener("dialog-waiting-for-player", OnWaiting);
        EventManager.AddEventListener("dialog-done-waiting-for-player", OnDoneWaiting);
    }

    protected override void OnEnabled() => ShowHook(true);
    protected override void OnDisabled() => ShowHook(false);

    static void ShowHook(bool isVisible)
    {
        if (RestaurantHook.main.Exists()) RestaurantHook.main.node.IsActive = isVisible;
    }

    protected override void Update() => dialogPauseFactor = GameSettings.main.textSpeed == "Sudden" ? 4 : 2;

    protected override void LateUpdate()
    {
        shake = Maths.AccelerateTowards(shake, RestaurantHook.main.shake * shakeFactor, ref shakeVelocity, shakeAcceleration);
        float indoorFraction = edge.Exists() ? Math.Clamp(Vector3.Distance(manager.node.Position, edge.Position), 0, 1) : 0;
        upperarm.LocalRotation *= Rotations.FromEuler(-IndoorArmLift * indoorFraction, shake, shake);
    }

    // ---- script methods

    public void StartReturning()
    {
        samReturning = true;
        manager.ClearMove();
    }

    public void DoneReturning() => samReturning = false;

    void OnWaiting()
    {
        if (!samReturning) return;
        dialogPrompt++;
        if (dialogPrompt % dialogPauseFactor == 0) manager.ClearMove();
    }

    /// <summary>Lets Sam walk on. The script has a thread of its own, because the conversation blocks the one that started it.</summary>
    void OnDoneWaiting()
    {
        if (samReturning && dialogPrompt % dialogPauseFactor == 1) BlockingManager.main.Queue("SamWalks Exec SamResumeWalking");
    }
}
