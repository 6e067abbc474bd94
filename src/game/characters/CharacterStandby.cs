namespace Clv;

public class CharacterStandbySpot
{
    public Node location;
    public CharacterFollower follower;
    /// <summary>Number of this spot among those created behind the same one. Always 0, because there is at most one.</summary>
    public int offset;
    /// <summary>Number of spots behind this one, 0 or 1.</summary>
    public int nextOffset;
    public bool available => !follower.Exists();
}

/// <summary>While the player character is in this area, its followers wait, each at a spot of its own. If there are too few spots, they queue.</summary>
public class CharacterStandby : VexelBehavior
{
    public List<Node> locations = [];
    public int spotCursor;
    public List<CharacterStandbySpot> spots = [];

    protected override void Start()
    {
        spotCursor = 0;
        spots = locations.ConvertAll(l => new CharacterStandbySpot { location = l });
        if (spots.Count == 0) spots.Add(new CharacterStandbySpot { location = node });
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") LockFollowers(GetAgent(other));
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") ReleaseFollowers(GetAgent(other));
    }

    static NavAgent GetAgent(Collider player) => player.Get<CharacterAgent>()?.current ?? player.Get<NavAgent>();

    public void LockFollowers(NavAgent player) => GetFollowers(player).ForEach(TakeSpot);
    public void ReleaseFollowers(NavAgent player) => GetFollowers(player).ForEach(ReturnSpot);

    static List<CharacterFollower> GetFollowers(NavAgent player) => Stage.FindAll<CharacterFollower>().FindAll(f => f.target == player && player != null);

    public void TakeSpot(CharacterFollower follower)
    {
        if (spots.Exists(s => s.follower == follower)) return;
        var spot = spots.Find(s => s.available) ?? NewSpot();
        spot.follower = follower;
        follower.targetOverride = spot.location;
    }

    public void ReturnSpot(CharacterFollower follower)
    {
        if (spots.Find(s => s.follower == follower) is not { } spot) return;
        follower.targetOverride = null;
        spot.follower = null;
    }

    /// <summary>Creates a spot one metre behind the first one, then behind the second one, and so on.</summary>
    public CharacterStandbySpot NewSpot()
    {
        var spotAhead = spots[spotCursor++];
        var spotNode = new Node($"{spotAhead.location.name}_{spotAhead.nextOffset}");
        spotNode.SetPositionAndRotation(spotAhead.location.Position - spotAhead.location.Forward, spotAhead.location.Rotation);
        var spot = new CharacterStandbySpot { location = spotNode, offset = spotAhead.nextOffset++ };
        spots.Add(spot);
        return spot;
    }
}
