namespace Clv;

public class CharacterStandbySpot
{
    public Node location;
    public CharacterFollower follower;
    public int offset, nextOffset;
    public bool available => !follower.Exists();
}

/// <summary>A place where the player's followers wait on spots of their own.</summary>
public class CharacterStandby : VexelBehavior
{
    public List<Node> locations = [];
    public int spotCursor;
    public List<CharacterStandbySpot> spots = [];

    public void LockFollowers(NavAgent player) { }
    public void ReleaseFollowers(NavAgent player) { }
    public void TakeSpot(CharacterFollower follower) { }
    public void ReturnSpot(CharacterFollower follower) { }
    public CharacterStandbySpot NewSpot() => null;
}
