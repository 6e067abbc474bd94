namespace Clv;

/// <summary>Things that offer something only to who stands near and may go where he likes.</summary>
public class DistilleryActorGroup : PresenceVolume
{
    public Node group;

    protected override void Create() => group.Active = false;

    protected override void Update()
    {
        bool there = havePlayer && Marker.main.follower.OrNull()?.enabled == true;
        if (group.Active != there) group.Active = there;
    }
}
