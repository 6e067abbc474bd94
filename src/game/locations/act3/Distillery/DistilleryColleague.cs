namespace Clv;

/// <summary>Somebody at the side of the road, who nods to whoever comes by.</summary>
public class DistilleryColleague : PresenceVolume
{
    public ClipPlayer person;
    public string clip = "ColleagueNods";
    bool greeted;

    protected override void Update()
    {
        if (havePlayer && !greeted) person.CrossFade(clip, 0.2f);
        greeted = havePlayer;
    }
}
