/*
 * The bell event starts a coroutine that rings, waits and then raises the clerk's enter event,
 * which makes him walk to the desk. He can be spoken to once he has arrived and until the exit
 * event sends him away. Subclasses supply the actor, the two event names and the stored
 * availability.
 */
namespace Clv;

/// <summary>A clerk who comes to the desk when the player rings the bell.</summary>
public abstract class BureauDeskClerk : VexelBehavior
{
    public Node enterEndpoint, exitEndpoint;
    public CharacterManager player, manager;
    public Actor bellActor;
    public SoundSource bellSound;

    protected abstract Actor ClerkActor { get; }
    /// <summary>Whether the clerk still answers the bell. This happens once.</summary>
    protected abstract bool IsAvailable { get; set; }
    protected abstract string EnterEvent { get; }
    protected abstract string ExitEvent { get; }

    protected override void Create() => manager = Get<CharacterManager>();

    protected override void Start()
    {
        ClerkActor.suppress = true;
        EventManager.AddEventListener(EnterEvent, OnEnter);
        EventManager.AddEventListener(ExitEvent, OnExit);
        EventManager.AddEventListener("reception-ring-bell", OnBellRing);
    }

    public void OnEnter()
    {
        // The actor is released in the arrival callback, so no talk can begin while the clerk is
        // still walking.
        manager.MoveTo(enterEndpoint, () => ClerkActor.suppress = false);
        manager.LookAt(player.focus);
    }

    public void OnExit()
    {
        ClerkActor.suppress = true;
        manager.ClearLook();
        manager.MoveTo(exitEndpoint);
    }

    public void OnBellRing()
    {
        if (!IsAvailable) return;
        bellActor.suppress = true;
        // Cleared before the coroutine starts, because the clerk enters 5.5 seconds later and a
        // second ring in that time must not call him again.
        IsAvailable = false;
        StartCoroutine(AnswerBell());
    }

    IEnumerator<Wait> AnswerBell()
    {
        yield return new PausableWaitForSeconds(0.5f);
        bellSound.Play();
        Subtitler.main.LocAndShowCaption("[desk bell rings]", "Captions.json|34");
        yield return new PausableWaitForSeconds(5);
        EventManager.TriggerEvent(EnterEvent);
    }
}
