namespace Clv;

/// <summary>Skips the invisible part of a looping animation when a conversation refers to it, for example with "Message Turn ComeRound". Keeps several clip players in step.</summary>
public class LoopOnDemand : VexelBehavior
{
    public List<ClipPlayer> players = [];
    /// <summary>Time within the loop at which the object appears, and at which it is gone. In seconds.</summary>
    public float visibleFrom, visibleUntil;
    bool isRequested;

    public void ComeRound() => isRequested = true;

    protected override void Update()
    {
        if (!isRequested) return;
        var loop = players[0].States[0];
        float loopTime = loop.Time % loop.Length;
        // In the first half of the visible time, the request is fulfilled. In the second half, the object is already leaving: skip ahead afterwards.
        if (loopTime >= visibleFrom && loopTime < visibleUntil)
        {
            isRequested = loopTime > (visibleFrom + visibleUntil) / 2;
            return;
        }
        isRequested = false;
        foreach (var player in players) player.States[0].Time = visibleFrom;
    }
}
