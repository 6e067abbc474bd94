namespace Clv;

/// <summary>Shows a part of the scene only while the player character is in this volume.</summary>
public class DistilleryProximity : PresenceVolume
{
    public Node hierarchy;

    protected override void Update()
    {
        if (hierarchy.IsActive != havePlayer) hierarchy.IsActive = havePlayer;
    }
}
