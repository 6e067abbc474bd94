namespace Clv;

/// <summary>Shows a group of actors only while the player character is in this volume on foot.</summary>
public class DistilleryActorGroup : PresenceVolume
{
    public Node group;

    protected override void Create() => group.IsActive = false;

    protected override void Update()
    {
        bool isAvailable = havePlayer && Marker.main.follower.OrNull()?.enabled == true;
        if (group.IsActive != isAvailable) group.IsActive = isAvailable;
    }
}
