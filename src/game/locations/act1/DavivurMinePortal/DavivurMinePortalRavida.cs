namespace Clv;

/// <summary>Nobody runs into a mine.</summary>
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
