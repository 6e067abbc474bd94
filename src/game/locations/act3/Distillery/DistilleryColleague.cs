namespace Clv;

/// <summary>A worker beside the road, who nods when the player character comes near.</summary>
public class DistilleryColleague : PresenceVolume
{
    public ClipPlayer person;
    public string clip = "ColleagueNods";
    bool hasGreeted;

    protected override void Update()
    {
        if (havePlayer && !hasGreeted) person.CrossFade(clip, 0.2f);
        hasGreeted = havePlayer;
    }
}
