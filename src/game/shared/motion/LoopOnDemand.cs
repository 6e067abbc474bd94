namespace Clv;

/// <summary>Skips the invisible part of a looping animation when a conversation refers to it, with "Message Turn ComeRound". Keeps several clip players in step.</summary>
public class LoopOnDemand : VexelBehavior
{
    public List<ClipPlayer> players = [];
    /// <summary>Time within the loop at which the object appears, and at which it is gone. In seconds.</summary>
    public float visibleFrom, visibleUntil;
    bool called;

    public void ComeRound() => called = true;

    protected override void Update()
    {
        if (!called) return;
        var round = players[0].States[0];
        float now = round.time % round.length;
        // If the object has only just appeared, the request is fulfilled. If it is already disappearing, skip ahead afterwards.
        if (now >= visibleFrom && now < visibleUntil)
        {
            called = now > (visibleFrom + visibleUntil) / 2;
            return;
        }
        called = false;
        foreach (var player in players) player.States[0].time = visibleFrom;
    }
}
