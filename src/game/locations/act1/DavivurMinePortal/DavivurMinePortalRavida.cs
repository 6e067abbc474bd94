/*
 * Fetches the agent and the movement component in Start and sets mobility to 0 once; nothing in
 * this class raises it again.
 */
namespace Clv;

/// <summary>Limits Ravida to walking until the collapse.</summary>
public class DavivurMinePortalRavida : VexelBehavior
{
    public NavAgent agent;
    public CharacterPlatformMovement platformMovement;

    protected override void Start()
    {
        agent = Get<NavAgent>();
        platformMovement = Get<CharacterPlatformMovement>();
        platformMovement.mobility = 0;
    }
}
