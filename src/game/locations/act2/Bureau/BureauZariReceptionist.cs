/*
 * Gives BureauDeskClerk Zari's actor, the names of her enter and exit events, and an availability
 * flag that is true at first.
 */
namespace Clv;

/// <summary>Zari as the receptionist in the hall.</summary>
public class BureauZariReceptionist : BureauDeskClerk
{
    public Actor zariActor;
    public bool available = true;

    protected override Actor ClerkActor => zariActor;
    protected override bool IsAvailable { get => available; set => available = value; }
    protected override string EnterEvent => "zari-enter";
    protected override string ExitEvent => "end-zari-conversation";
}
