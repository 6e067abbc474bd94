namespace Clv;

/// <summary>What comes round in its own time, in several clips at once, can be there when somebody speaks of it: "Message Turn ComeRound" leaves out the part in which nothing is to be seen.</summary>
public class LoopOnDemand : VexelBehavior
{
    public List<ClipPlayer> players = [];
    /// <summary>Seconds of the round in which it begins, and in which nothing is left of it.</summary>
    public float visibleFrom, visibleUntil;
    bool called;

    public void ComeRound() => called = true;

    protected override void Update()
    {
        if (!called) return;
        var round = players[0].States[0];
        float now = round.time % round.length;
        // What is just passing has to pass first; what has only begun is what was meant.
        if (now >= visibleFrom && now < visibleUntil)
        {
            called = now > (visibleFrom + visibleUntil) / 2;
            return;
        }
        called = false;
        foreach (var player in players) player.States[0].time = visibleFrom;
    }
}
